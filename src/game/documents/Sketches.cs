using System.Globalization;
using System.Text;
using Clv;

namespace Ziruvodo;

/// <summary>Small drawings among the words: each is written as one sign, which a font of our own has.</summary>
static class Sketches
{
    /// <summary>So that words below them stand on the lines of the page again.</summary>
    const int lines = 4;

    public static string Draw(string text)
    {
        var font = Fonts.Find("Sketches");
        var words = LocManager.main.activeLanguage.modernFontAsset;
        string size = (100 * lines * words.lineHeight / words.pointSize).ToString("0.#", CultureInfo.InvariantCulture);
        var drawn = new StringBuilder();
        foreach (var sign in text.EnumerateRunes())
            if (sign.Value > 0x2000 && font.Has(sign.Value)) drawn.Append($"<font=\"Sketches\"><size={size}%>{sign}</size></font>");
            else drawn.Append(sign);
        return drawn.ToString();
    }
}
