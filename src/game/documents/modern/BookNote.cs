/*
 * Turns one note's blocks into the markup that Book appends to its full text. Subclasses of Book
 * can adjust delimiter and format before GenerateBody runs. After layout, Book stores the page
 * numbers here.
 */
using Clv;
using Ziruvodo.Data;

namespace Ziruvodo.Modern;

/// <summary>A note in a book, with its formatted text and the page on which it begins.</summary>
public class BookNote(Note noteData)
{
    public delegate string TextModifier(Text block, string text);

    /// <summary>
    /// Lies below the lowest folio index, -1, so a note that has not been laid out matches no
    /// folio.
    /// </summary>
    const int UnknownPage = -1000;

    public readonly Note noteData = noteData;
    public int pageNumber = UnknownPage, folioIndex = UnknownPage;
    public string formattedBody;
    public string textBlockDelimiter = "\n\n", bodyFormat = "{0}";
    public TextModifier textModifier = (_, text) => InlineDrawings.AddDrawingMarkup(text);
    public bool ranGenerateBody;
    public Action<string> onFormattedBody = _ => { };

    public string noteId => noteData.id;

    /// <summary>Formats the note. Returns false if that was done already.</summary>
    public bool GenerateBody()
    {
        // The text is reused until RewriteAllBookNotes clears the flag.
        if (ranGenerateBody) return false;
        ranGenerateBody = true;
        var blocks = noteData.texts.Where(IsShown).Select(block => textModifier(block, Format(block)));
        // Book looks up this empty link in the layout to find the note's page, so whatever
        // bodyFormat puts before {0} can lie on an earlier page.
        formattedBody = LocManager.main.FinalLocStringFixes(bodyFormat.Replace("{0}", $"<link={noteId}></link>{string.Join(textBlockDelimiter, blocks)}"));
        onFormattedBody(formattedBody);
        return true;
    }

    /// <summary>
    /// In debug mode only debug blocks appear, whatever their condition.
    /// </summary>
    static bool IsShown(Text block) => ZiruvodoUtility.debug ? block.debug : GameStateManager.CheckCondition(block.condition, true);

    static string Format(Text block)
    {
        string text = LocManager.main.Loc(block.body, block.tid).Replace("_", TextUtils.NBSP_UNICODE);
        text = TextUtils.TrimLines(BaseConversation.ParseLineXml(text, null));
        return TextEffectUtility.ConvertTags(ModernConversation.RewriteRichTextTagsForModernText(text));
    }
}
