namespace Ziruvodo.Classic;

// Turning pages.
public partial class Book
{
    /// <summary>In pages per second.</summary>
    const float turnSpeed = 3;

    /// <summary>Direction in which a page turns: 1 forwards, -1 back, 0 if none does.</summary>
    public int state;
    /// <summary>Progress of the turning page from 0 to 1, and the value that it approaches.</summary>
    public float flip, flipTarget;
    /// <summary>Whether the page will complete its turn, and can't go back any more.</summary>
    bool committed;
    /// <summary>Whether the player turns on from the back cover, which puts the book down.</summary>
    bool endsReading;

    public void FlipStart(int direction)
    {
        Snap();
        int next = cursor + direction;
        bool wraps = next < 0 || next >= folios.Count;
        if (wraps) next = direction < 0 ? folios.Count - 1 : 0;
        // In a book with a single folio, that folio can't replace itself.
        if (folios[next] == current) return;
        endsReading = wraps && direction > 0;
        Begin(folios[next], wraps ? -direction : direction, 0);
    }

    void Begin(BookFolio folio, int direction, float target)
    {
        flip = 0;
        flipTarget = target;
        state = direction;
        committed = false;
        upcoming = folio;
        upcoming.Show();
        ShowTurn();
    }

    public void FlipProgress(float v) => flipTarget = v;

    public void FlipCommit()
    {
        if (upcoming == null) return;
        flipTarget = 1;
        Arrive(folios.IndexOf(upcoming));
        if (endsReading) viewer.Escape();
        PlayFlipSound();
        UpdateTrigger();
    }

    void Arrive(int at)
    {
        cursor = at;
        committed = true;
        offsetTarget = SideOf(upcoming);
        if (upcoming.type == BookFolioType.Back) ZiruvodoViewer.SetVariable(bookmark, "");
        if (FirstOn(upcoming) is { } note) ZiruvodoViewer.SetVariable(bookmark, note.id);
    }

    public void FlipRevert()
    {
        if (upcoming == null || committed) return;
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

    void TurnPage()
    {
        if (state == 0) return;
        flip = Motion.MoveTowards(flip, flipTarget, turnSpeed * Clock.Delta);
        ShowTurn();
        if (!drag) Finish();
    }

    void ShowTurn()
    {
        float way = Math.Clamp(flip, 0, 1);
        current.flip = -state * way;
        upcoming.flip = state * (1 - way);
    }

    void Finish()
    {
        if (flip != flipTarget || flip is not (0 or 1)) return;
        var gone = flip == 1 ? current : upcoming;
        if (flip == 1) current = upcoming;
        gone.Hide();
        current.flip = 0;
        upcoming = null;
        state = 0;
    }

    /// <summary>Ends a turn at once: completes it if it was committed, and otherwise takes the page back.</summary>
    public virtual void Snap()
    {
        if (state == 0 || upcoming == null) return;
        flip = flipTarget = committed ? 1 : 0;
        ShowTurn();
        Finish();
    }

    public virtual void GotoFolioAtIndex(int i)
    {
        Snap();
        endsReading = false;
        if (i != cursor)
        {
            Begin(folios[i], 1, 1);
            Arrive(i);
            UpdateTrigger();
        }
        PlayFlipSound();
    }

    public virtual void GotoFolioWithNote(string note)
    {
        int at = folios.FindIndex(folio => folio.notes.Exists(n => n.id == note));
        if (at >= 0) GotoFolioAtIndex(at);
    }

    public override void Initial()
    {
        Snap();
        drag = false;
        if (cursor == 0) return;
        Begin(folios[0], -1, 1);
        Arrive(0);
        UpdateTrigger();
    }

    public virtual void PlayFlipSound()
    {
        if (handleClips.Length > 0) ZiruvodoSounds.PlayRandomSound(handleClips, sounds.pageFlipVolume);
        else sounds.PlayFlipSound();
    }
}
