using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>Where a line may end. Chinese and Japanese break between letters, but not before what closes or after what opens.</summary>
public static class LineBreaks
{
    /// <summary>Nothing to be seen: a line may end there.</summary>
    public const char ZeroWidthSpace = '\u200B';
    /// <summary>Twice as wide as a blank. Parts sentences where no stop does.</summary>
    public const char EnSpace = '\u2002';
    const string NeverFirst = "!%),.:;?]}¢°’”‰′″℃、。々〉》」』】〕〗〙〛〞〟ぁぃぅぇぉっゃゅょゎゕゖ゛゜ゝゞァィゥェォッャュョヮヵヶ・ーヽヾ！％），．：；？］｝｡｣､･ｰﾞﾟ…—–‥〜～ๆฯ";
    const string NeverLast = "([{£¥‘“〈《「『【〔〖〘〚〝＄（［｛｢￡￥$";
    const string ThaiFirst = "เแโใไ";

    public static bool IsSpace(int code) => code is ' ' or '\t' or 0x3000 or 0x2009 or 0x200A or >= 0x2000 and <= 0x2006;

    /// <summary>May a line end after the first and the next one begin with the second? Marked breaks in a Thai text make guesses needless.</summary>
    public static bool Allowed(int before, int after, bool thaiIsMarked)
    {
        if (before == ZeroWidthSpace) return true;
        if (IsSpace(after) || after == ZeroWidthSpace) return false;
        if (IsSpace(before)) return true;
        if (before is '-' or 0x2010 or 0xAD or 0x2013 or 0x2014) return after is < '0' or > '9';
        if (!IsWide(before) && !IsWide(after)) return !thaiIsMarked && IsThai(before) && In(ThaiFirst, after) && !In(ThaiFirst, before);
        return !In(NeverFirst, after) && !In(NeverLast, before) && !IsMark(after) && after != 0xA0 && before != 0xA0;
    }

    /// <summary>Marks every place between two letters at which a line may end, for texts that break only at blanks and marks. Tags stay as they are.</summary>
    public static string InsertBreakMarks(string text)
    {
        bool thaiIsMarked = text.Contains(ZeroWidthSpace) || WordBreaks.Known;
        if (!text.Contains(ZeroWidthSpace)) text = WordBreaks.MarkThai(text, ZeroWidthSpace);
        var marked = new StringBuilder();
        // Where the mark goes: behind the last letter and what it closes.
        int before = 0, place = 0;
        for (int i = 0; i < text.Length; i++)
        {
            if (text[i] == '<' && text.IndexOf('>', i) is > 0 and var end)
            {
                bool closes = text[i + 1] == '/' && place == marked.Length;
                marked.Append(text, i, end + 1 - i);
                if (closes) place = marked.Length;
                i = end;
                continue;
            }
            int code = Rune.TryGetRuneAt(text, i, out var rune) ? rune.Value : text[i];
            if (before > ' ' && code > ' ' && !IsSpace(before) && before != ZeroWidthSpace && Allowed(before, code, thaiIsMarked)) marked.Insert(place, ZeroWidthSpace);
            marked.Append(text[i]);
            if (code > char.MaxValue) marked.Append(text[++i]);
            (before, place) = (code, marked.Length);
        }
        return marked.ToString();
    }

    /// <summary>As far as one can tell without a dictionary: after a stop, or where Japanese goes on in other letters than those of endings.</summary>
    public static bool BeginsWord(int before, int after)
    {
        return Kind(before) == 0 || Kind(after) > 1 && Kind(after) != Kind(before);

        static int Kind(int code) => code switch { >= 0x3041 and < 0x30A0 => 1, >= 0x30A0 and < 0x3100 => 2, >= 0x3400 and < 0xA000 => 3, _ => 0 };
    }

    static bool In(string letters, int code) => code <= char.MaxValue && letters.Contains((char)code);

    public static bool IsThai(int code) => code is >= 0x0E00 and < 0x0E80;

    /// <summary>Letters that fill a square and have no spaces between words.</summary>
    public static bool IsWide(int code) => code is >= 0x2E80 and < 0xA4D0 or >= 0xF900 and < 0xFB00 or >= 0xFF00 and < 0xFFEF or >= 0x20000 and < 0x40000;

    static bool IsMark(int code) => CharUnicodeInfo.GetUnicodeCategory(code) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark;

    /// <summary>Hebrew and Arabic letters.</summary>
    public static bool IsRightToLeft(int code) => code is >= 0x0590 and < 0x0900 or >= 0xFB1D and < 0xFE00 or >= 0xFE70 and < 0xFEFF;
}
