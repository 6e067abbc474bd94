using System.Text;
using Clv;
using Ziruvodo.Data;

namespace Ziruvodo.Modern;

/// <summary>A book of notes in the order in which the player found them. Each note starts on a new page. The book opens at the bookmark.</summary>
public partial class Book : ZiruvodoDocument, INoteContainer, IIsolatable
{
    public record struct LocTextScale(string languageName, float scale);

    public const string pageBreak = "\n<page>";
    const int folioIndexCover = -1;

    /// <summary>Templates of two facing pages, of the front cover and of the back cover.</summary>
    public string prefabFolio, prefabCover, prefabBack;
    /// <summary>Maximum random offsets of the pages, and of the text on them.</summary>
    public Vector2 maxRandomPageOffset, maxRandomLayoutOffset;
    /// <summary>Lines that stay empty at the top and bottom of each page.</summary>
    public int headerLinePadding, footerLinePadding;
    /// <summary>Whether the inner sides of the covers stay empty.</summary>
    public bool emptyEndsheets = true;
    public List<LocTextScale> textScale = [];
    /// <summary>Can change the text of a note. Called each time after it was generated.</summary>
    public Action<BookNote> onPostProcessBookNote = _ => { };

    public readonly List<BookNote> notes = [];
    public readonly Dictionary<string, BookNote> notesById = [];
    public readonly StringBuilder fullText = new();
    public Rectangle boundsTransform;
    public Node folioContainer, spineTransform;
    public BookFolio folioCurrent, folioUpcoming;
    public int lastViewedFolioIndex;
    public bool initialized;
    public int folioCount = 1;
    public float locTextScale = 1;

    int folioIndexBack => folioCount;
    string bookmark => $"none:{documentName}-bookmark";
    /// <summary>Width of one page, and of the closed book.</summary>
    public float width => boundsTransform.Size.X;
    public float scale => node.LocalScale.X;

    public override void Init()
    {
        spineTransform = Find("Spine");
        boundsTransform = Find("Bounds").Get<Rectangle>();
        folioContainer = new Node("Folios", spineTransform);
        foreach (var (language, factor) in textScale)
            if (language == LocManager.main.activeLanguage.name) locTextScale = factor;
        folioCurrent = new BookFolio(this, "Folio_A");
        folioUpcoming = new BookFolio(this, "Folio_B");
        folioUpcoming.SetActive(false);
        if (emptyEndsheets) fullText.Append(pageBreak);
        InitProgress();
    }

    // ---- notes

    public virtual void DeserializeNote(Note noteData)
    {
        var note = new BookNote(noteData);
        notes.Add(note);
        notesById[note.noteId] = note;
        ProcessBookNote(note);
        WriteBookNote(note, notes.Count);
        if (noteData.bookmark) SetBookmarkedNote(note);
    }

    public virtual void PostUpdateData()
    {
        UpdateTextMeshes();
        if (initialized) return;
        initialized = true;
        SetFolioIndex(folioCurrent, folioIndexCover);
        SetSpineOffset(folioCurrent, true);
    }

    public virtual bool ContainsNote(string noteId) => notesById.ContainsKey(noteId);

    public virtual void ViewNote(string noteId)
    {
        int folio = notesById[noteId].folioIndex;
        if (viewer.IsInspectingDocument(this)) FlipToFolioIndex(folio);
        else lastViewedFolioIndex = folio;
    }

    /// <summary>Lets subclasses change how a note is formatted.</summary>
    public virtual void ProcessBookNote(BookNote bookNote) { }

    public virtual void WriteBookNote(BookNote bookNote, int count)
    {
        if (count > 1) fullText.Append(pageBreak);
        if (bookNote.GenerateBody()) onPostProcessBookNote(bookNote);
        fullText.Append(bookNote.formattedBody);
    }

    public virtual void OnEffectsToggle() => RewriteAllBookNotes(true);

    public virtual void RewriteAllBookNotes(bool regenerateBody)
    {
        fullText.Clear();
        if (emptyEndsheets) fullText.Append(pageBreak);
        for (int i = 0; i < notes.Count; i++)
        {
            if (regenerateBody) notes[i].ranGenerateBody = false;
            WriteBookNote(notes[i], i + 1);
        }
        UpdateTextMeshes();
    }

    /// <summary>Breaks the text into pages, and stores on which page each note begins.</summary>
    public virtual void UpdateTextMeshes()
    {
        var currentNote = GetFirstNoteOnFolio(folioCurrent.index);
        bool wasBack = initialized && folioCurrent.isBack;
        // The last page is the inner side of the back cover, where no note may end.
        string text = fullText.ToString() + (emptyEndsheets && notes.Count > 0 ? pageBreak : "");
        foreach (var pageText in folioCurrent.PageTexts.Concat(folioUpcoming.PageTexts)) pageText.text = text;

        folioCurrent.textVerso.Rebuild();
        var layout = folioCurrent.textVerso.Layout;
        foreach (var link in layout.Links)
        {
            if (!notesById.TryGetValue(link.id, out var note)) continue;
            note.pageNumber = layout.Characters[Math.Min(link.first, layout.Characters.Count - 1)].page - 1;
            note.folioIndex = note.pageNumber / 2;
        }
        folioCount = (layout.Pages - 1) / 2 + 1;
        if (!initialized) return;
        SetFolioIndex(folioCurrent, currentNote?.folioIndex ?? (wasBack ? folioIndexBack : folioCurrent.index));
        if (isFlipInProgress) SetFolioIndex(folioUpcoming, folioUpcoming.index);
    }

    // ---- bookmark

    public virtual void SetBookmarkedNote(BookNote bookNote)
    {
        if (GameStateManager.IsGameVar(bookmark)) GameStateManager.SetGameVar(bookmark, bookNote?.noteId ?? "");
    }

    public virtual BookNote GetBookmarkedNote() =>
        GameStateManager.IsGameVar(bookmark) ? notesById.GetValueOrDefault(GameStateManager.GetGameVar(bookmark).stringValue) : null;

    public virtual List<BookNote> GetNotesOnFolio(int folio) => notes.FindAll(note => note.folioIndex == folio);
    public virtual BookNote GetFirstNoteOnFolio(int folio) => GetNotesOnFolio(folio).FirstOrDefault();

    // ---- viewer callbacks

    public override void StartViewing() => ShowFolioSubtitle(folioCurrent);
    public override void StopViewing() => Subtitler.main.ClearLoc();

    public override void EnterInspection()
    {
        if (GetBookmarkedNote() is { } note) lastViewedFolioIndex = note.folioIndex;
        FlipToFolioIndex(lastViewedFolioIndex);
        progress = progressTarget;
    }

    public override void CancelInspection() => ExitInspection_AndBookmark();

    public virtual void ExitInspection_AndBookmark()
    {
        bool isSpread = !folioCurrent.isCover && !folioCurrent.isBack;
        SetBookmarkedNote(isSpread ? GetFirstNoteOnFolio(folioCurrent.index) : null);
        lastViewedFolioIndex = isSpread ? folioCurrent.index : 0;
        FlipToFolioIndex(folioIndexCover);
        ExitInspection();
    }

    /// <summary>In all languages but English, shows a subtitle for the text that is drawn on the pages.</summary>
    public virtual void ShowFolioSubtitle(BookFolio folio)
    {
        if (LocManager.main.NotEnglish) Subtitler.main.Set(folio.root, float.PositiveInfinity);
    }

    public virtual void SetFolioIndex(BookFolio folio, int index) => folio.SetFolioIndex(index);
    public virtual void SetFolioState(BookFolio folio, bool state) => folio.SetActive(state);

    public override void UpdateRenderers()
    {
        base.UpdateRenderers();
        UpdateProgressRenderers();
    }

    internal void FadeFolio(BookFolio folio) => Fade(folio.root, viewer.alpha);

    public override void UpdateFontWeights()
    {
        int previousWeight = folioCurrent.textVerso.weight;
        folioCurrent.UpdateFontWeights();
        folioUpcoming.UpdateFontWeights();
        if (folioCurrent.textVerso.weight != previousWeight) UpdateTextMeshes();
    }

    /// <summary>Selects the font weight that suits the inspected book, and keeps it at all distances: another weight would change line breaks, and move notes to other pages.</summary>
    public void SelectPageWeight(SdfText page) => SelectFontWeight(page, inspectionScale * viewer.aspectFactor);

    public override void UpdateWhileVisible()
    {
        FlipUpdate();
        SpineUpdate();
        if (viewer.IsInspectingDocument(this)) ProgressUpdate();
        if (!isFlipInProgress || !Layer.IsPresent(Layer.SystemUI)) return;
        FlipCommit();
        sounds.flipFeedbackVolume = 0;
    }

    public override Vector2 GetDocumentSize() =>
        new(width * scale + 2 * documentPadding, 2 * -progressTransform.LocalPosition.Y * scale + 2 * documentPadding);

    public override bool IsPointerOverDocument() => IsLocalPointInDocument(GetLocalPointerPosition());

    /// <summary>Whether a point is on the book or within its margin. A closed book is half as wide as an open one.</summary>
    public virtual bool IsLocalPointInDocument(Vector3 point)
    {
        var halfSize = boundsTransform.Size / 2;
        float openness = Math.Clamp(1 - MathF.Abs(spineOffset), 0, 1);
        return MathF.Abs(point.X) <= documentPadding + halfSize.X * (1 + openness) && MathF.Abs(point.Y) <= documentPadding + halfSize.Y;
    }
}
