using System.Globalization;

namespace Engine;

/// <summary>How many columns a letter takes where every column is as wide as the next.</summary>
public static class GlyphColumns
{
    /// <summary>Two for what fills a square, none for what lies on the letter before it or cannot be seen.</summary>
    public static int Of(int code)
    {
        if (code < 0x300) return code == 0xAD ? 0 : 1;
        if (IsSquare(code) || code == LineBreaks.EnSpace) return 2;
        return CharUnicodeInfo.GetUnicodeCategory(code) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or UnicodeCategory.Format ? 0 : 1;
    }

    /// <summary>Chinese, Japanese and Korean letters, pictures, and Latin ones made as wide as these.</summary>
    public static bool IsSquare(int code) => code is >= 0x1100 and < 0x1160 or >= 0x2E80 and < 0xA4D0 or >= 0xAC00 and < 0xD7A4 or >= 0xF900 and < 0xFB00
        or >= 0xFF00 and < 0xFF61 or >= 0xFFE0 and < 0xFFE7 or > char.MaxValue;
}
