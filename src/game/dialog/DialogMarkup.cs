using System.Text.RegularExpressions;
using System.Xml;

namespace Clv;

/// <summary>Parses texts with markup. They may contain names or variables, so a "&amp;" or "&lt;" that begins neither an entity nor a tag counts as text.</summary>
static partial class DialogMarkup
{
    /// <summary>Returns an element with the text as its content. A text that cannot be parsed is logged and loses its tags.</summary>
    public static XmlElement Parse(string text)
    {
        string escaped = EscapeLoneSymbols(text);
        try
        {
            return Wrap(escaped);
        }
        catch (XmlException failure)
        {
            Log.Error($"Invalid markup: {failure.Message} Text: {text}");
            var plain = Wrap("");
            plain.InnerText = TextUtils.DecodeHtmlEntities(TextUtils.StripAllTags(escaped));
            return plain;
        }
    }

    static XmlElement Wrap(string markup) => XmlUtils.Parse($"<line xml:space=\"preserve\">{markup}</line>").DocumentElement;

    public static string EscapeLoneSymbols(string text) => LoneLessThan().Replace(LoneAmpersand().Replace(text, "&amp;"), "&lt;");

    /// <summary>Whether the text has only simple formatting and need not be parsed.</summary>
    public static bool IsPlain(string text) => Plain().IsMatch(text);

    [GeneratedRegex(@"\A(?>[^<>&]+|</?(?:b|i|u|s|center|right|old|spooky|signal|screen|tty|hypnosis|wave|hand)>)*\z")]
    private static partial Regex Plain();

    [GeneratedRegex("&(?!(amp|lt|gt|quot|apos|#[0-9]+|#x[0-9a-fA-F]+);)")]
    private static partial Regex LoneAmpersand();

    [GeneratedRegex("""<(?!/?[\p{L}_][\w.:-]*(\s+[\w.:-]+\s*=\s*("[^"<]*"|'[^'<]*'))*\s*/?>|!--|!\[CDATA\[|\?)""")]
    private static partial Regex LoneLessThan();
}
