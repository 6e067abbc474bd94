using System.Globalization;
using System.Text;
using Clv;

namespace Ziruvodo;

/// <summary>Small drawings within a text. Each is one code point of the font "Sketches".</summary>
static class InlineDrawings
{
    /// <summary>Maximum height of a drawing, as a multiple of the font size. At this height, the widest drawings fill the width of a page.</summary>
    const float greatestHeight = 5.5f;

    public static string Draw(string text)
    {
        var font = Fonts.Find("Sketches");
        var words = LocManager.main.activeLanguage.modernFontAsset;
        float line = words.lineHeight / words.pointSize;
        // A whole number of line heights keeps the text below on the page's ruled lines.
        string size = (100 * line * MathF.Floor(greatestHeight / line)).ToString("0.#", CultureInfo.InvariantCulture);
        var drawn = new StringBuilder();
        foreach (var sign in text.EnumerateRunes())
            if (sign.Value > 0x2000 && font.Has(sign.Value)) drawn.Append($"<font=\"Sketches\"><size={size}%>{sign}</size></font>");
            else drawn.Append(sign);
        return drawn.ToString();
    }
}
