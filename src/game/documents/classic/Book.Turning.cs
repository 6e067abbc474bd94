namespace Ziruvodo.Classic;

// Turning pages.
public partial class Book
{
    /// <summary>In pages per second.</summary>
    const float TurnSpeed = 3;

    /// <summary>Direction in which a page turns: 1 forwards, -1 back, 0 if none does.</summary>
    public int state;
    /// <summary>Progress of the turning page from 0 to 1, and the value that it approaches.</summary>
    public float flip, flipTarget;
    /// <summary>Whether the page will complete its turn, and can't go back any more.</summary>
    bool isCommitted;
    /// <summary>Whether the player turns on from the last folio, which puts the book down.</summary>
    bool closesBook;

    public void FlipStart(int direction)
    {
        Snap();
        int nextIndex = cursor + direction;
        bool wrapsAround = nextIndex < 0 || nextIndex >= folios.Count;
        if (wrapsAround) nextIndex = direction < 0 ? folios.Count - 1 : 0;
        // In a book with a single folio, that folio can't replace itself.
        if (folios[nextIndex] == current) return;
        closesBook = wrapsAround && direction > 0;
        BeginTurn(folios[nextIndex], wrapsAround ? -direction : direction, 0);
    }

    void BeginTurn(BookFolio folio, int direction, float target)
    {
        flip = 0;
        flipTarget = target;
        state = direction;
        isCommitted = false;
        upcoming = folio;
        upcoming.Show();
        ApplyTurn();
    }

    public void FlipProgress(float v) => flipTarget = v;

    public void FlipCommit()
    {
        if (upcoming == null) return;
        flipTarget = 1;
        CommitTurn(folios.IndexOf(upcoming));
        if (closesBook) viewer.Escape();
        PlayFlipSound();
        UpdateTrigger();
    }

    void CommitTurn(int folioIndex)
    {
        cursor = folioIndex;
        isCommitted = true;
        offsetTarget = GetCentringOffset(upcoming);
        if (upcoming.type == BookFolioType.Back) ZiruvodoViewer.SetVariable(bookmark, "");
        if (GetBookmarkNote(upcoming) is { } note) ZiruvodoViewer.SetVariable(bookmark, note.id);
    }

    public void FlipRevert()
    {
        if (upcoming == null || isCommitted) return;
        flipTarget = 0;
        PlayFlipSound();
    }

    public override void Next()
    {
        FlipStart(1);
        FlipCommit();
    }

    public override void Prev()
    {
        FlipStart(-1);
        FlipCommit();
    }

    void UpdateTurn()
    {
        if (state == 0) return;
        flip = Motion.MoveTowards(flip, flipTarget, TurnSpeed * Clock.Delta);
        ApplyTurn();
        if (!drag) FinishTurn();
    }

    void ApplyTurn()
    {
        float turnedFraction = Math.Clamp(flip, 0, 1);
        current.flip = -state * turnedFraction;
        upcoming.flip = state * (1 - turnedFraction);
    }

    void FinishTurn()
    {
        if (flip != flipTarget || flip is not (0 or 1)) return;
        var hiddenFolio = flip == 1 ? current : upcoming;
        if (flip == 1) current = upcoming;
        hiddenFolio.Hide();
        current.flip = 0;
        upcoming = null;
        state = 0;
    }

    /// <summary>Ends a turn at once: completes it if it was committed, and otherwise takes the page back.</summary>
    public virtual void Snap()
    {
        if (state == 0 || upcoming == null) return;
        flip = flipTarget = isCommitted ? 1 : 0;
        ApplyTurn();
        FinishTurn();
    }

    public virtual void GotoFolioAtIndex(int i)
    {
        Snap();
        closesBook = false;
        if (i != cursor)
        {
            BeginTurn(folios[i], 1, 1);
            CommitTurn(i);
            UpdateTrigger();
        }
        PlayFlipSound();
    }

    public virtual void GotoFolioWithNote(string note)
    {
        int folioIndex = folios.FindIndex(folio => folio.notes.Exists(n => n.id == note));
        if (folioIndex >= 0) GotoFolioAtIndex(folioIndex);
    }

    public override void Initial()
    {
        Snap();
        drag = false;
        if (cursor == 0) return;
        BeginTurn(folios[0], -1, 1);
        CommitTurn(0);
        UpdateTrigger();
    }

    public virtual void PlayFlipSound()
    {
        if (handleClips.Length > 0) ZiruvodoSounds.PlayRandomSound(handleClips, sounds.pageFlipVolume);
        else sounds.PlayFlipSound();
    }
}
