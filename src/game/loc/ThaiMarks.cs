namespace Clv;

/// <summary>Thai vowels and tones are written above and below a letter. Where they would collide, this replaces them by shifted glyphs, which only some fonts have.</summary>
public static class ThaiMarks
{
    const string tall = "ปฝฟฬ", deep = "ฎฏ", footed = "ฐญ";
    const string above = "\u0E34\u0E35\u0E36\u0E37\u0E31\u0E4D\u0E47", aboveLeft = "\uF701\uF702\uF703\uF704\uF710\uF711\uF712";
    const char firstTone = '\u0E48', lastTone = '\u0E4C';
    const char toneLowLeft = '\uF705', toneLow = '\uF70A', toneLeft = '\uF713';
    const char firstBelow = '\u0E38', lastBelow = '\u0E3A', belowLower = '\uF718';
    const char nikhahit = '\u0E4D', saraAm = '\u0E33';

    /// <summary>Other fonts position the marks by themselves and have no shifted glyphs.</summary>
    public static bool AreSupportedBy(FontAsset font) => font?.Has(toneLow) == true;

    public static string Adjust(string text)
    {
        var letters = text.ToCharArray();
        for (int i = 1; i < text.Length; i++)
        {
            char mark = text[i], previousLetter = text[i - 1];
            if (above.IndexOf(mark) is >= 0 and var vowel)
            {
                if (tall.Contains(previousLetter)) letters[i] = aboveLeft[vowel];
            }
            else if (mark is >= firstTone and <= lastTone) letters[i] = PlaceTone(text, i);
            else if (mark is >= firstBelow and <= lastBelow)
            {
                if (deep.Contains(previousLetter)) letters[i] = (char)(belowLower + mark - firstBelow);
                // These two letters have a lower part that can be left out.
                else if (footed.Contains(previousLetter)) letters[i - 1] = previousLetter == 'ฐ' ? '\uF700' : '\uF70F';
            }
        }
        return new string(letters);
    }

    /// <summary>A tone is lowered if no vowel stands between it and its letter, and moves to the left beside a tall letter.</summary>
    static char PlaceTone(string text, int index)
    {
        bool isAboveVowel = above.Contains(text[index - 1]);
        int letter = isAboveVowel || text[index - 1] is >= firstBelow and <= lastBelow ? index - 2 : index - 1;
        bool isBesideTallLetter = letter >= 0 && tall.Contains(text[letter]);
        bool canBeLowered = !isAboveVowel && !(index + 1 < text.Length && text[index + 1] is nikhahit or saraAm);
        char mark = (char)(text[index] - firstTone);
        if (canBeLowered) return (char)((isBesideTallLetter ? toneLowLeft : toneLow) + mark);
        return isBesideTallLetter ? (char)(toneLeft + mark) : text[index];
    }
}
