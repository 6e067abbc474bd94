using System.Text.RegularExpressions;
using Clv;

namespace Walks;

/// <summary>Finds the translations of the English texts in a walkthrough, for playing it in another language.</summary>
static partial class WalkTranslator
{
    /// <summary>Separates words that do not have to be next to each other.</summary>
    public const char WordSeparator = '\u001F';
    const int MinLength = 3, SentenceLength = 12;

    /// <summary>Divided into lines, because songs are shown line by line.</summary>
    static List<(string line, string tid, int lineIndex)> english;
    static readonly Dictionary<(string, string), string[]> cache = [];

    static bool IsEnglish => LocManager.main.OrNull() is not { loaded: true, NotEnglish: true };

    /// <summary>Returns what may be on the screen, without spaces, the most likely text first.</summary>
    public static string[] GetCandidates(string words)
    {
        string searched = RemoveSpaces(words);
        if (IsEnglish || searched == "") return [searched];
        var key = (LocManager.main.activeLanguage.name, searched);
        if (cache.TryGetValue(key, out var found)) return found;
        // Some texts are drawn in English, with a translation below, so the English text may be meant, too.
        string[] translations = [.. searched.Length < SentenceLength ? FindTranslations(searched).Append(searched) : FindTranslations(searched).Prepend(searched)];
        // Text in capitals is translated in capitals.
        return cache[key] = [.. (searched.Any(char.IsLower) ? translations : translations.Select(text => LocUtility.ToUpper(text)).Concat(translations)).Distinct()];
    }

    static IEnumerable<string> FindTranslations(string searched)
    {
        english ??= [.. UntranslatedTexts.GetEnglishTexts().DistinctBy(text => (text.tid, text.us)).SelectMany(text => SplitLines(text.us).Select((line, i) => (RemoveSpaces(Markup().Replace(line, "")), text.tid, i)))];
        // "BAIT" is painted on a hut, "Bait" is on its tab.
        var comparison = english.Exists(text => text.line == searched) ? StringComparison.Ordinal : StringComparison.OrdinalIgnoreCase;
        return english.Where(text => text.line.Contains(searched, comparison))
            .OrderBy(text => text.line == searched ? 0 : text.line.StartsWith(searched) ? 1 : 2)
            .SelectMany(text => LocManager.main.stringDatabase.TryGetValue(text.tid, out string translation) ? GetVisibleParts(translation, text.lineIndex) : []);
    }

    /// <summary>Returns what identifies one line of a translation on the screen: for each of its versions, the longest part without markup and placeholders.</summary>
    static IEnumerable<string> GetVisibleParts(string text, int lineIndex)
    {
        foreach (string form in Versions().Split(text))
        {
            string[] lines = SplitLines(form);
            string piece = Markup().Split(lines[Math.Min(lineIndex, lines.Length - 1)]).MaxBy(part => part.Length);
            string visible = Normalise(piece);
            if (visible.Length >= MinLength || visible.Length > 0 && piece == text) yield return visible;
        }
    }

    /// <summary>Arabic text is reordered line by line, so only single words are sure to stay together. They are searched one by one.</summary>
    static string Normalise(string piece)
    {
        if (!LocManager.main.IsArabic) return RemoveSpaces(LocManager.main.FinalLocStringFixes(piece));
        return string.Join(WordSeparator, piece.Split((char[])null, StringSplitOptions.RemoveEmptyEntries).Select(word => RemoveSpaces(LocManager.main.FinalLocStringFixes(word))));
    }

    static string[] SplitLines(string text) => InsertedText().Replace(text, "").Trim().Split('\n');

    /// <summary>Also removes differences between the forms of a Thai vowel, which is one character in texts, but may be drawn as two glyphs.</summary>
    public static string RemoveSpaces(string text) => string.Concat(text.Where(c => !char.IsWhiteSpace(c) && c != LineBreaks.ZeroWidthSpace && c != 0x0E4D)).Replace('\u0E33', '\u0E32');

    [GeneratedRegex(@"<[^>]*>|\$\{.*?\}|\{[^}]*\}|\$\w+")]
    private static partial Regex Markup();

    /// <summary>Text that only appears after the option has been chosen.</summary>
    [GeneratedRegex("<insertedText.*?</insertedText>|<insertedText */>", RegexOptions.Singleline)]
    private static partial Regex InsertedText();

    [GeneratedRegex("</?(?:if|else)[^>]*>")]
    private static partial Regex Versions();
}
