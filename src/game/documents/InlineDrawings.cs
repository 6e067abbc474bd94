using System.Globalization;
using System.Text;
using Clv;

namespace Ziruvodo;

/// <summary>Small drawings within a text. Each is one code point of the font "Sketches".</summary>
static class InlineDrawings
{
    /// <summary>Maximum size of a drawing, as a multiple of the font size.</summary>
    const float MaxHeight = 5.5f;

    public static string AddDrawingMarkup(string text)
    {
        var font = Fonts.Find("Sketches");
        var textFont = LocManager.main.activeLanguage.modernFontAsset;
        float lineHeight = textFont.LineHeight / textFont.PointSize;
        // A whole number of line heights keeps the text below on the page's ruled lines.
        string size = (100 * lineHeight * MathF.Floor(MaxHeight / lineHeight)).ToString("0.#", CultureInfo.InvariantCulture);
        var result = new StringBuilder();
        foreach (var codePoint in text.EnumerateRunes())
            if (codePoint.Value > 0x2000 && font.Has(codePoint.Value)) result.Append($"<font=\"Sketches\"><size={size}%>{codePoint}</size></font>");
            else result.Append(codePoint);
        return result.ToString();
    }
}
