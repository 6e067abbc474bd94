namespace Clv;

/// <summary>Thai tones and some vowels are written above or below a letter. Where their usual position does not fit, this replaces them by shifted glyphs, which only some fonts have.</summary>
public static class ThaiMarks
{
    const string TallConsonants = "ปฝฟฬ", DeepConsonants = "ฎฏ", FootedConsonants = "ฐญ";
    const string AboveMarks = "\u0E34\u0E35\u0E36\u0E37\u0E31\u0E4D\u0E47", AboveMarksLeft = "\uF701\uF702\uF703\uF704\uF710\uF711\uF712";
    const char FirstTone = '\u0E48', LastTone = '\u0E4C';
    const char ToneLowLeft = '\uF705', ToneLow = '\uF70A', ToneLeft = '\uF713';
    const char FirstBelow = '\u0E38', LastBelow = '\u0E3A', BelowLower = '\uF718';
    const char Nikhahit = '\u0E4D', SaraAm = '\u0E33';

    /// <summary>Whether the font has the shifted glyphs.</summary>
    public static bool AreSupportedBy(FontAsset font) => font?.Has(ToneLow) == true;

    public static string Adjust(string text)
    {
        var letters = text.ToCharArray();
        for (int i = 1; i < text.Length; i++)
        {
            char mark = text[i], previousLetter = text[i - 1];
            if (AboveMarks.IndexOf(mark) is >= 0 and var markIndex)
            {
                if (TallConsonants.Contains(previousLetter)) letters[i] = AboveMarksLeft[markIndex];
            }
            else if (mark is >= FirstTone and <= LastTone) letters[i] = PlaceTone(text, i);
            else if (mark is >= FirstBelow and <= LastBelow)
            {
                if (DeepConsonants.Contains(previousLetter)) letters[i] = (char)(BelowLower + mark - FirstBelow);
                // These two letters have a lower part that can be left out.
                else if (FootedConsonants.Contains(previousLetter)) letters[i - 1] = previousLetter == 'ฐ' ? '\uF700' : '\uF70F';
            }
        }
        return new string(letters);
    }

    /// <summary>A tone is lowered if no other mark stands above its letter, and moves to the left above a tall letter.</summary>
    static char PlaceTone(string text, int index)
    {
        bool isAboveVowel = AboveMarks.Contains(text[index - 1]);
        int letterIndex = isAboveVowel || text[index - 1] is >= FirstBelow and <= LastBelow ? index - 2 : index - 1;
        bool isBesideTallLetter = letterIndex >= 0 && TallConsonants.Contains(text[letterIndex]);
        bool canBeLowered = !isAboveVowel && !(index + 1 < text.Length && text[index + 1] is Nikhahit or SaraAm);
        char toneIndex = (char)(text[index] - FirstTone);
        if (canBeLowered) return (char)((isBesideTallLetter ? ToneLowLeft : ToneLow) + toneIndex);
        return isBesideTallLetter ? (char)(ToneLeft + toneIndex) : text[index];
    }
}
