/*
 * Adapts Book to a brochure: the title style is picked per language at Init, page breaks and title
 * go into a note's format before its text is generated, and staples and text alignment are set
 * whenever a folio is shown.
 */
using Clv;

namespace Ziruvodo.Modern;

/// <summary>A stapled brochure. Each block of a note has its own page.</summary>
public class Pamphlet : Book
{
    public record struct HeaderStyle(string languageName, string headerStyle);

    /// <summary>A note with this id is moved on by one page.</summary>
    const string OutroNoteId = "tourism-outro-page";

    public List<HeaderStyle> headerStyles = [];
    public string headerStyle = "pamphlet-title";
    public string emdashLine = "\u2014\u2014\u2014";

    public override void Init()
    {
        base.Init();
        foreach (var (language, style) in headerStyles)
            if (language == LocManager.main.activeLanguage.name) headerStyle = style;
    }

    /// <summary>
    /// Runs once per note, from DeserializeNote. It extends bodyFormat, so a second call would add
    /// another title.
    /// </summary>
    public override void ProcessBookNote(BookNote bookNote)
    {
        var note = bookNote.noteData;
        bookNote.textBlockDelimiter = pageBreak;
        if (note.subtitle != "")
        {
            string title = LocManager.main.Loc(note.subtitle, note.subtitleTid).Replace(LocManager.main.SpaceChar, '\n');
            bookNote.bodyFormat = $"<style=\"{headerStyle}\">{title}\n{emdashLine}\n</style>\n{bookNote.bodyFormat}";
        }
        // Comes last so that the break precedes the title. After another note, Book has already
        // written a break, so one page stays empty.
        if (note.id == OutroNoteId) bookNote.bodyFormat = pageBreak + bookNote.bodyFormat;
    }

    public override void SetFolioState(BookFolio folio, bool state)
    {
        base.SetFolioState(folio, state);
        if (!state) return;
        // Relies on BeginFlip setting the index first. With 5 folios, the staples show on index 2,
        // the middle.
        folio.shared.Find("Staples").Get<Renderer>().enabled = folio.index == folioCount / 2;
        folio.textVerso.alignVertical = folio.isFirst ? AlignVertical.Top : AlignVertical.Bottom;
    }
}
