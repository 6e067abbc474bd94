using System.Globalization;
using System.Text;
using Clv;

namespace Ziruvodo;

/// <summary>Small drawings among the words: each is written as one sign, which a font of our own has.</summary>
static class InlineDrawings
{
    /// <summary>In letters. The widest ones fill a page then.</summary>
    const float greatestHeight = 5.5f;

    public static string Draw(string text)
    {
        var font = Fonts.Find("Sketches");
        var words = LocManager.main.activeLanguage.modernFontAsset;
        float line = words.lineHeight / words.pointSize;
        // Whole lines, so that the words below stand on the lines of the page again.
        string size = (100 * line * MathF.Floor(greatestHeight / line)).ToString("0.#", CultureInfo.InvariantCulture);
        var drawn = new StringBuilder();
        foreach (var sign in text.EnumerateRunes())
            if (sign.Value > 0x2000 && font.Has(sign.Value)) drawn.Append($"<font=\"Sketches\"><size={size}%>{sign}</size></font>");
            else drawn.Append(sign);
        return drawn.ToString();
    }
}
