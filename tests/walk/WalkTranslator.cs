using System.Text.RegularExpressions;
using Clv;

namespace Walks;

/// <summary>Finds the translations of the English texts in a walkthrough, for playing it in another language.</summary>
static partial class WalkTranslator
{
    /// <summary>Separates words that do not have to be next to each other.</summary>
    public const char Apart = '\u001F';
    const int Tellable = 3, Sentence = 12;

    /// <summary>Divided into lines, because songs are shown line by line.</summary>
    static List<(string line, string tid, int number)> english;
    static readonly Dictionary<(string, string), string[]> known = [];

    static bool IsEnglish => LocManager.main.OrNull() is not { loaded: true, NotEnglish: true };

    /// <summary>Returns what may be on the screen, without spaces, the most likely text first.</summary>
    public static string[] Of(string words)
    {
        string asked = Bare(words);
        if (IsEnglish || asked == "") return [asked];
        var key = (LocManager.main.activeLanguage.name, asked);
        if (known.TryGetValue(key, out var found)) return found;
        // Text that is drawn in English stays, with its translation below.
        string[] small = [.. asked.Length < Sentence ? Translations(asked).Append(asked) : Translations(asked).Prepend(asked)];
        // Text in capitals is translated in capitals.
        return known[key] = [.. (asked.Any(char.IsLower) ? small : small.Select(text => LocUtility.ToUpper(text)).Concat(small)).Distinct()];
    }

    static IEnumerable<string> Translations(string asked)
    {
        english ??= [.. UntranslatedTexts.English().DistinctBy(text => (text.tid, text.us)).SelectMany(text => Lines(text.us).Select((line, i) => (Bare(Markup().Replace(line, "")), text.tid, i)))];
        // "BAIT" is painted on a hut, "Bait" is on its tab.
        var capitals = english.Exists(text => text.line == asked) ? StringComparison.Ordinal : StringComparison.OrdinalIgnoreCase;
        return english.Where(text => text.line.Contains(asked, capitals))
            .OrderBy(text => text.line == asked ? 0 : text.line.StartsWith(asked) ? 1 : 2)
            .SelectMany(text => LocManager.main.stringDatabase.TryGetValue(text.tid, out string own) ? Seen(own, text.number) : []);
    }

    /// <summary>Returns the visible parts of a translation, without its placeholders.</summary>
    static IEnumerable<string> Seen(string text, int number)
    {
        foreach (string form in Forms().Split(text))
        {
            string[] lines = Lines(form);
            string piece = Markup().Split(lines[Math.Min(number, lines.Length - 1)]).MaxBy(part => part.Length);
            string shown = Shown(piece);
            if (shown.Length >= Tellable || shown.Length > 0 && piece == text) yield return shown;
        }
    }

    /// <summary>Arabic text is reordered line by line, so only single words are sure to stay together. All of them are looked for.</summary>
    static string Shown(string piece)
    {
        if (!LocManager.main.IsArabic) return Bare(LocManager.main.FinalLocStringFixes(piece));
        return string.Join(Apart, piece.Split((char[])null, StringSplitOptions.RemoveEmptyEntries).Select(word => Bare(LocManager.main.FinalLocStringFixes(word))));
    }

    static string[] Lines(string text) => Answered().Replace(text, "").Trim().Split('\n');

    public static string Bare(string text) => string.Concat(text.Where(c => !char.IsWhiteSpace(c) && c != LineBreaks.ZeroWidthSpace && c != 0x0E4D)).Replace('\u0E33', '\u0E32');

    [GeneratedRegex(@"<[^>]*>|\$\{.*?\}|\{[^}]*\}|\$\w+")]
    private static partial Regex Markup();

    /// <summary>Text that only appears after the option has been chosen.</summary>
    [GeneratedRegex("<insertedText.*?</insertedText>|<insertedText */>", RegexOptions.Singleline)]
    private static partial Regex Answered();

    [GeneratedRegex("</?(?:if|else)[^>]*>")]
    private static partial Regex Forms();
}
