using System.Globalization;

namespace Engine;

/// <summary>Number of columns that a character takes in monospaced text.</summary>
public static class GlyphColumns
{
    /// <summary>Returns 2 for square characters and the en space, 0 for formatting characters and for marks on the character before them, otherwise 1.</summary>
    public static int Count(int code)
    {
        if (code < 0x300) return code == 0xAD ? 0 : 1;
        if (IsSquare(code) || code == LineBreaks.EnSpace) return 2;
        return CharUnicodeInfo.GetUnicodeCategory(code) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or UnicodeCategory.Format ? 0 : 1;
    }

    /// <summary>Whether the character fills a square: Chinese, Japanese, Korean and full-width characters, and all above U+FFFF, such as emojis.</summary>
    public static bool IsSquare(int code) => code is >= 0x1100 and < 0x1160 or >= 0x2E80 and < 0xA4D0 or >= 0xAC00 and < 0xD7A4 or >= 0xF900 and < 0xFB00
        or >= 0xFF00 and < 0xFF61 or >= 0xFFE0 and < 0xFFE7 or > char.MaxValue;
}
