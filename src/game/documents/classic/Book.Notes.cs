/*
 * Distributes notes over the left and right pages of a book's folios. Deserialize hands each note
 * to Write, which formats the shown blocks, picks or inserts a folio and adds the text there. The
 * position in writeFolio and writeSide carries over from note to note, so the order of the calls
 * determines the layout. OnNotesWritten then updates the book once the notes are in. RewriteNotes
 * replays the remembered notes on new folios.
 */
using Clv;
using Ziruvodo.Data;

namespace Ziruvodo.Classic;

// Layout of notes on the pages.
public partial class Book
{
    const string Divider = "———";

    /// <summary>Index of the folio, and its side (0 left, 1 right), where writing continues if there is room.</summary>
    public int writeFolio = 1, writeSide;
    /// <summary>
    /// Kept in the order of writing, so that RewriteNotes can repeat the same sequence.
    /// </summary>
    readonly List<Note> writtenNotes = [];

    string GetFolioBasis()
    {
        string languageBasis = LocManager.main.activeLanguage.name switch
        {
            LanguageNames.Japanese => japaneseFolioBasis,
            LanguageNames.Korean => koreanFolioBasis,
            _ => null,
        };
        // The basis for the language wins, then the one for languages other than English, then the
        // general one. Only null falls through to the next.
        return languageBasis ?? (LocManager.main.NotEnglish ? nonEnglishFolioBasis : null) ?? folioBasis;
    }

    /// <summary>Blank folios by template, to be copied.</summary>
    readonly Dictionary<string, Node> blankFolios = [];

    /// <summary>
    /// Creates each template once, below an inactive parent that keeps the blank hidden, and copies
    /// it from then on.
    /// </summary>
    Node CopyBlankFolio(string template)
    {
        blankTransform ??= new Node("Blanks", node) { IsActive = false };
        if (!blankFolios.TryGetValue(template, out var blank)) blankFolios[template] = blank = Templates.Create(template, blankTransform);
        return Templates.Copy(blank, foliosTransform);
    }

    /// <summary>
    /// An empty resource selects the basis for the language. The folio is not entered in the list
    /// of folios here; InsertFolio does that for folios added while writing.
    /// </summary>
    public virtual BookFolio AddFolio(string resource)
    {
        var folio = CopyBlankFolio(resource != "" ? resource : GetFolioBasis()).Get<BookFolio>();
        folio.node.LocalPosition = Vector3.Zero;
        folio.order = index++;
        (folio.book, folio.textScaleAdjustment, folio.textVerticalOffset) = (this, textScaleAdjustment, textVerticalOffset);
        return folio;
    }

    void AddFirstFolios()
    {
        UpdateDimensions();
        (index, writeFolio, writeSide) = (0, 1, 0);
        if (singlePage) return;
        if (!endleaves)
        {
            AddFolio("");
            return;
        }
        // With endleaves, the first note starts on a right page.
        writeSide = 1;
        AddEndleaf(BookFolioType.First);
        AddEndleaf(BookFolioType.Last);
    }

    void AddEndleaf(BookFolioType type)
    {
        var endleaf = AddFolio("");
        endleaf.type = type;
        endleaf.node.name = type.ToString();
        endleaf.Layout();
    }

    /// <summary>Writes all notes again, because the size of the pages or glyphs has changed.</summary>
    void RewriteNotes()
    {
        if (writtenNotes.Count == 0) return;
        Snap();
        // Remembers a note instead of a folio index, because the same note may land on another
        // folio after the new layout.
        string currentNoteId = GetBookmarkNote(current)?.id;
        bool wasOpen = open;
        foreach (var folio in folios)
            if (folio.type is not (BookFolioType.Cover or BookFolioType.Back))
            {
                folio.isRemoved = true;
                folio.node.IsActive = false;
                folio.node.Destroy();
            }
        folios.Clear();
        cursor = 0;
        // Must precede the writing: the list was just cleared, and Write reads folios[writeFolio].
        Configure();
        // Write adds each note to writtenNotes again, so the loop needs a copy, and the list must
        // be empty to avoid duplicates.
        var notes = writtenNotes.ToArray();
        writtenNotes.Clear();
        foreach (var note in notes) Write(note);
        // If no folio has the note, FindIndex returns -1 and the maximum makes it 1, so a book
        // that was open stays open.
        if (wasOpen) cursor = Math.Max(folios.FindIndex(f => f.notes.Exists(n => n.id == currentNoteId)), 1);
        Configure();
    }

    public override void Deserialize(Note note)
    {
        Write(note);
        if (note.bookmark) ZiruvodoViewer.SetVariable(bookmark, note.id);
    }

    public override void OnNotesWritten()
    {
        Configure();
        Layout();
    }

    void Write(Note note)
    {
        writtenNotes.Add(note);
        var blocks = note.texts.FindAll(IsShown);
        // Only the first block that is shown can carry the heading, even if blocks before it are
        // hidden.
        for (int i = 0; i < blocks.Count; i++) FormatBlock(note, blocks[i], i == 0);
        note.formatted = true;

        var folio = folios[writeFolio];
        // A folio whose right page is used is full. A spread needs both pages blank, and a note
        // with its own resource needs its own folio.
        bool needsNewFolio = folio.usedRight || note.spread && !folio.blank || note.resource != "";
        if (needsNewFolio) writeSide = 0;
        needsNewFolio |= blocks.Exists(b => b.side == "left" && folio.usedLeft || b.side == "right" && folio.usedRight);
        if (needsNewFolio) folio = InsertFolio(note.resource);
        folio.notes.Add(note);

        // Lines taken up by flowing blocks on the current page, including an empty line after
        // each.
        int line = 0;
        foreach (var block in blocks)
        {
            // Blocks with a side, a vertical alignment or a caret have their own place, so they
            // neither move nor count towards the flow.
            bool isFlowing = block.side == "" && block.vertical == "top" && block.caret == Caret.nil;
            int lines = TextUtils.LineCount(block.formatted);
            // With 20 lines per page, a block of 12 lines sets line to 13. Another of 7 still
            // fits, but one of 8 makes 21 and moves on. A block at the top of a page stays there
            // even if it is too long, since a new page would not help.
            if (isFlowing && line > 0 && line + lines > maxLines)
            {
                folio = ContinueOnNextPage(folio, note);
                line = 0;
            }
            // Each block is added as a text of its own, so leading empty lines push it below the
            // earlier ones.
            string text = isFlowing ? new string('\n', line) + block.formatted : block.formatted;
            if (block.side is "" && writeSide == 1 || block.side == "right") folio.AddRight(text);
            else if (block.side is "" or "left") folio.AddLeft(text);
            if (isFlowing) line += lines + 1;
        }
        // The next note may then begin on the right page of this folio.
        if (folio.usedLeft && !folio.usedRight) writeSide = 1;
    }

    /// <summary>Returns the note that the bookmark stores for a folio, preferably one that begins there: a note that only continues there opens the book at earlier pages.</summary>
    Note GetBookmarkNote(BookFolio folio) => folio.notes.Find(note => folios.Find(f => f.notes.Contains(note)) == folio) ?? folio.notes.FirstOrDefault();

    /// <summary>
    /// In debug mode the block's own flag decides, and the story's condition is not checked.
    /// </summary>
    static bool IsShown(Text block) => ZiruvodoUtility.debug ? block.debug : GameStateManager.CheckCondition(block.condition, true);

    /// <summary>Inserts a new folio behind <see cref="writeFolio"/>, and continues there.</summary>
    BookFolio InsertFolio(string resource)
    {
        var previousFolio = folios[writeFolio];
        // Marks both pages as used, even if one is still empty, because writing does not return to
        // this folio.
        previousFolio.usedLeft = previousFolio.usedRight = true;
        var folio = AddFolio(resource);
        folios.Insert(++writeFolio, folio);
        return folio;
    }

    /// <summary>Continues a long note on the next page.</summary>
    BookFolio ContinueOnNextPage(BookFolio folio, Note note)
    {
        // From a left page, the note goes on to the right page of the same folio. From a right
        // page it needs a new folio, which must list the note too, so that it can be found there.
        if (writeSide == 0)
        {
            writeSide = 1;
            return folio;
        }
        writeSide = 0;
        folio = InsertFolio("");
        folio.notes.Add(note);
        return folio;
    }

    /// <summary>Formats the text anew each time: text size and language may have changed since the note was last written.</summary>
    void FormatBlock(Note note, Text block, bool isFirst)
    {
        string text = LocManager.main.Loc(block.body, block.tid).Replace("_", TextUtils.NBSP_UNICODE);
        if (isFirst && showsHeadings && note.subtitle != "") text = $"{LocManager.main.Loc(note.subtitle, note.subtitleTid)}\n{Divider}\n{text}";
        text = TextUtils.TrimLines(BaseConversation.ParseLineXml(text, null));
        var buffer = new TextBuffer(LocManager.main.FinalLocStringFixes(text));
        if (block.wrap) buffer.Wrap(width);
        if (DebugManager.Debug && note.debug) buffer.DebugConsole();
        // Comes after wrapping and before the lines are counted, so that the space below drawings
        // is included in the page's height.
        text = BlockDrawings.AddSpaceForDrawings(buffer.ToString());
        if (block.caret != Caret.nil) text = TextUtils.PadTopLeft(text, block.caret.x, block.caret.y);
        else
        {
            // With 20 lines per page and a text of 8, 12 are free: "middle" puts 6 above it,
            // "bottom" all 12. The minimum of 0 matters for longer texts, as a string cannot have
            // a negative length.
            int freeLines = Math.Max(0, maxLines - TextUtils.LineCount(text));
            text = new string('\n', block.vertical switch { "middle" => freeLines / 2, "bottom" => freeLines, _ => 0 }) + text;
        }
        block.formatted = text;
    }
}
