using System.Text.RegularExpressions;
using System.Xml;

namespace Clv;

/// <summary>Texts with markup that may hold a player's or a variable's words: signs that begin nothing are only signs.</summary>
static partial class DialogMarkup
{
    /// <summary>An element that holds the text. One that cannot be read is logged and loses its tags.</summary>
    public static XmlElement Parse(string text)
    {
        string mended = Mend(text);
        try
        {
            return Wrap(mended);
        }
        catch (XmlException failure)
        {
            Log.Error($"Markup that cannot be read: {failure.Message} In: {text}");
            var plain = Wrap("");
            plain.InnerText = TextUtils.DecodeHtmlEntities(TextUtils.StripAllTags(mended));
            return plain;
        }
    }

    static XmlElement Wrap(string markup) => XmlUtils.Parse($"<line xml:space=\"preserve\">{markup}</line>").DocumentElement;

    public static string Mend(string text) => LoneLess().Replace(LoneAnd().Replace(text, "&amp;"), "&lt;");

    /// <summary>Nothing in it stands for something else: names and most lines are only bold or slanted.</summary>
    public static bool IsPlain(string text) => Plain().IsMatch(text);

    [GeneratedRegex(@"\A(?>[^<>&]+|</?(?:b|i|u|s|center|right|old|spooky|signal|screen|tty|hypnosis|wave|hand)>)*\z")]
    private static partial Regex Plain();

    [GeneratedRegex("&(?!(amp|lt|gt|quot|apos|#[0-9]+|#x[0-9a-fA-F]+);)")]
    private static partial Regex LoneAnd();

    [GeneratedRegex("""<(?!/?[\p{L}_][\w.:-]*(\s+[\w.:-]+\s*=\s*("[^"<]*"|'[^'<]*'))*\s*/?>|!--|!\[CDATA\[|\?)""")]
    private static partial Regex LoneLess();
}
