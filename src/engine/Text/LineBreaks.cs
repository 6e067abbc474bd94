using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>Decides where a line may end. Chinese and Japanese can break between characters, but not before closing or after opening punctuation.</summary>
public static class LineBreaks
{
    /// <summary>Invisible; a line may end here.</summary>
    public const char ZeroWidthSpace = '\u200B';
    /// <summary>Separates sentences in Thai, which has no full stops.</summary>
    public const char EnSpace = '\u2002';
    const string NeverFirst = "!%),.:;?]}¢°’”‰′″℃、。々〉》」』】〕〗〙〛〞〟ぁぃぅぇぉっゃゅょゎゕゖ゛゜ゝゞァィゥェォッャュョヮヵヶ・ーヽヾ！％），．：；？］｝｡｣､･ｰﾞﾟ…—–‥〜～ๆฯ";
    const string NeverLast = "([{£¥‘“〈《「『【〔〖〘〚〝＄（［｛｢￡￥$";
    const string ThaiLeadingVowels = "เแโใไ";

    public static bool IsSpace(int code) => code is ' ' or '\t' or 0x3000 or 0x2009 or 0x200A or >= 0x2000 and <= 0x2006;

    /// <summary>Whether a line may end with one character and the next line begin with the other. If breaks are marked in Thai text, no others are guessed.</summary>
    public static bool IsAllowed(int before, int after, bool thaiIsMarked)
    {
        if (before == ZeroWidthSpace) return true;
        if (IsSpace(after) || after == ZeroWidthSpace) return false;
        if (IsSpace(before)) return true;
        if (before is '-' or 0x2010 or 0xAD or 0x2013 or 0x2014) return after is < '0' or > '9';
        if (!IsWide(before) && !IsWide(after)) return !thaiIsMarked && IsThai(before) && Contains(ThaiLeadingVowels, after) && !Contains(ThaiLeadingVowels, before);
        return !Contains(NeverFirst, after) && !Contains(NeverLast, before) && !IsMark(after) && after != 0xA0 && before != 0xA0;
    }

    /// <summary>Marks every possible line break between two characters, for texts that only break at spaces and marks. Tags stay unchanged.</summary>
    public static string InsertBreakMarks(string text)
    {
        bool thaiIsMarked = text.Contains(ZeroWidthSpace) || WordBreaks.IsAvailable;
        if (!text.Contains(ZeroWidthSpace)) text = WordBreaks.MarkThai(text, ZeroWidthSpace);
        var marked = new StringBuilder();
        // A mark goes to markIndex: behind the last character and the tags that close after it.
        int before = 0, markIndex = 0;
        for (int i = 0; i < text.Length; i++)
        {
            if (text[i] == '<' && text.IndexOf('>', i) is > 0 and var end)
            {
                bool closes = text[i + 1] == '/' && markIndex == marked.Length;
                marked.Append(text, i, end + 1 - i);
                if (closes) markIndex = marked.Length;
                i = end;
                continue;
            }
            int code = Rune.TryGetRuneAt(text, i, out var rune) ? rune.Value : text[i];
            if (before > ' ' && code > ' ' && !IsSpace(before) && before != ZeroWidthSpace && IsAllowed(before, code, thaiIsMarked)) marked.Insert(markIndex, ZeroWidthSpace);
            marked.Append(text[i]);
            if (code > char.MaxValue) marked.Append(text[++i]);
            (before, markIndex) = (code, marked.Length);
        }
        return marked.ToString();
    }

    /// <summary>Guesses without a dictionary whether a word begins: after characters other than kana and kanji, such as punctuation, or where Japanese changes to katakana or kanji.</summary>
    public static bool BeginsWord(int before, int after)
    {
        return GetScript(before) == 0 || GetScript(after) > 1 && GetScript(after) != GetScript(before);

        static int GetScript(int code) => code switch { >= 0x3041 and < 0x30A0 => 1, >= 0x30A0 and < 0x3100 => 2, >= 0x3400 and < 0xA000 => 3, _ => 0 };
    }

    static bool Contains(string letters, int code) => code <= char.MaxValue && letters.Contains((char)code);

    public static bool IsThai(int code) => code is >= 0x0E00 and < 0x0E80;

    /// <summary>Whether the character belongs to Chinese or Japanese text, which has no spaces between words.</summary>
    public static bool IsWide(int code) => code is >= 0x2E80 and < 0xA4D0 or >= 0xF900 and < 0xFB00 or >= 0xFF00 and < 0xFFEF or >= 0x20000 and < 0x40000;

    static bool IsMark(int code) => CharUnicodeInfo.GetUnicodeCategory(code) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark;

    /// <summary>Whether the character belongs to a script that runs from right to left, such as Hebrew or Arabic.</summary>
    public static bool IsRightToLeft(int code) => code is >= 0x0590 and < 0x0900 or >= 0xFB1D and < 0xFE00 or >= 0xFE70 and < 0xFEFF;
}
