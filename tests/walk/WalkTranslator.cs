using System.Text.RegularExpressions;
using Clv;

namespace Walks;

/// <summary>Walks ask for English texts. Whoever plays in another language looks for what stands there instead.</summary>
static partial class WalkTranslator
{
    /// <summary>Parts words that need not stand side by side.</summary>
    public const char Apart = '\u001F';
    const int Tellable = 3, Sentence = 12;

    /// <summary>Line by line, as songs are read.</summary>
    static List<(string line, string tid, int number)> english;
    static readonly Dictionary<(string, string), string[]> known = [];

    static bool IsEnglish => LocManager.main.OrNull() is not { loaded: true, NotEnglish: true };

    /// <summary>Without blanks; what may stand on the screen, the likeliest first.</summary>
    public static string[] Of(string words)
    {
        string asked = Bare(words);
        if (IsEnglish || asked == "") return [asked];
        var key = (LocManager.main.activeLanguage.name, asked);
        if (known.TryGetValue(key, out var found)) return found;
        // What is drawn in English stays so, and has its translation below it.
        string[] small = [.. asked.Length < Sentence ? Translations(asked).Append(asked) : Translations(asked).Prepend(asked)];
        // What is asked for in capitals is set in capitals.
        return known[key] = [.. (asked.Any(char.IsLower) ? small : small.Select(text => LocUtility.ToUpper(text)).Concat(small)).Distinct()];
    }

    static IEnumerable<string> Translations(string asked)
    {
        english ??= [.. UntranslatedTexts.English().DistinctBy(text => (text.tid, text.us)).SelectMany(text => Lines(text.us).Select((line, i) => (Bare(Markup().Replace(line, "")), text.tid, i)))];
        // "BAIT" is painted on the hut, "Bait" is its sign.
        var capitals = english.Exists(text => text.line == asked) ? StringComparison.Ordinal : StringComparison.OrdinalIgnoreCase;
        return english.Where(text => text.line.Contains(asked, capitals))
            .OrderBy(text => text.line == asked ? 0 : text.line.StartsWith(asked) ? 1 : 2)
            .SelectMany(text => LocManager.main.stringDatabase.TryGetValue(text.tid, out string own) ? Seen(own, text.number) : []);
    }

    /// <summary>Without what is only filled in.</summary>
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

    /// <summary>Arabic lines are turned one by one: there only the words surely stand together, and all of them are looked for.</summary>
    static string Shown(string piece)
    {
        if (!LocManager.main.IsArabic) return Bare(LocManager.main.FinalLocStringFixes(piece));
        return string.Join(Apart, piece.Split((char[])null, StringSplitOptions.RemoveEmptyEntries).Select(word => Bare(LocManager.main.FinalLocStringFixes(word))));
    }

    static string[] Lines(string text) => Answered().Replace(text, "").Trim().Split('\n');

    public static string Bare(string text) => string.Concat(text.Where(c => !char.IsWhiteSpace(c) && c != LineBreaks.ZeroWidthSpace && c != 0x0E4D)).Replace('\u0E33', '\u0E32');

    [GeneratedRegex(@"<[^>]*>|\$\{.*?\}|\{[^}]*\}|\$\w+")]
    private static partial Regex Markup();

    /// <summary>What stands there once it has been chosen.</summary>
    [GeneratedRegex("<insertedText.*?</insertedText>|<insertedText */>", RegexOptions.Singleline)]
    private static partial Regex Answered();

    [GeneratedRegex("</?(?:if|else)[^>]*>")]
    private static partial Regex Forms();
}
