using System.Text;
using System.Text.RegularExpressions;

namespace Clv;

/// <summary>Functions for the game's texts, such as columns, tags, variables and glitch effects.</summary>
public static partial class TextUtils
{
    public const string NBSP_UNICODE = "\u00A0";
    public const string baseGlitchChars = "*.~-+×Ø>≈¬∞∫√◊°¦";
    public const string weaverGlitchChars = "\u2500\u2501\u2502\u2503\u2504\u2505\u2506\u2507\u2508\u2509";
    public const string extendedGlitchChars = baseGlitchChars + weaverGlitchChars;

    static readonly (int value, string symbol)[] numerals =
    [
        (1000, "M"), (900, "CM"), (500, "D"), (400, "CD"), (100, "C"), (90, "XC"), (50, "L"), (40, "XL"), (10, "X"), (9, "IX"), (5, "V"), (4, "IV"), (1, "I"),
    ];

    // ---- lines and columns

    /// <summary>Trims the text and each of its lines.</summary>
    public static string TrimLines(string text) => string.Join('\n', text.Trim().Split('\n').Select(line => line.Trim())).Trim();

    public static int LineCount(string str) => str.Split('\n').Length;

    /// <summary>Centres each line in a column. Ignored characters, or tags, do not count towards the length.</summary>
    public static string PadToCenter(string source, int columnWidth, char[] ignoreChars = null, bool ignoreTags = false)
    {
        source = source.Trim();
        if (source.Contains('\n')) return string.Join('\n', source.Split('\n').Select(line => PadToCenter(line, columnWidth, ignoreChars, ignoreTags)));
        int length = ignoreChars != null ? LengthWithCharsIgnored(source, ignoreChars) : ignoreTags ? LengthWithTagsIgnored(source) : source.Length;
        int freeColumns = columnWidth - length;
        if (freeColumns <= 1) return source;
        string margin = new(' ', freeColumns / 2);
        return margin + source + margin;
    }

    /// <summary>Moves the text right by x columns and down by y lines.</summary>
    public static string PadTopLeft(string str, int x, int y)
    {
        string margin = new(' ', Math.Max(0, x));
        return new string('\n', Math.Max(0, y)) + string.Join('\n', str.Split('\n').Select(line => margin + line));
    }

    public static string IndentRaveravList(string s, int percent) =>
        Regex.Replace(s, "- (.+)$", $"- <indent={percent}%>$1</indent>", RegexOptions.Multiline);

    // ---- counting

    public static int LengthWithCharsIgnored(string source, char[] ignoreChars) => source.Count(c => !ignoreChars.Contains(c));
    public static int LengthWithTagsIgnored(string source) => Regex.Replace(source, "<.*?>", "").Length;
    public static int CountWords(string text) => Word().Count(text);
    /// <summary>Returns the length of the text without tags.</summary>
    public static int NonTagLength(string str) => CountOutsideTags(str, countWhiteSpace: true);
    /// <summary>Returns the length of the text without tags and white space.</summary>
    public static int QuadCount(string str) => CountOutsideTags(str, countWhiteSpace: false);

    static int CountOutsideTags(string str, bool countWhiteSpace)
    {
        int count = 0;
        bool isInTag = false;
        foreach (char c in str)
        {
            if (c == '<') isInTag = true;
            else if (c == '>') isInTag = false;
            else if (!isInTag && (countWhiteSpace || !char.IsWhiteSpace(c))) count++;
        }
        return count;
    }

    // ---- formatting

    /// <summary>For 1 to 3999. All other numbers become "N".</summary>
    public static string GetRomanNumeral(int number)
    {
        if (number is < 1 or > 3999) return "N";
        var text = new StringBuilder();
        foreach (var (value, symbol) in numerals)
            for (; number >= value; number -= value) text.Append(symbol);
        return text.ToString();
    }

    public static string UppercaseFirst(string s) => string.IsNullOrEmpty(s) ? "" : LocUtility.ToUpper(s[0]) + LocUtility.ToLower(s[1..]);

    public static string CapitalizeWords(string value)
    {
        ArgumentNullException.ThrowIfNull(value);
        var letters = value.ToCharArray();
        for (int i = 0; i < letters.Length; i++)
            letters[i] = i == 0 || char.IsWhiteSpace(letters[i - 1]) ? LocUtility.ToUpper(letters[i]) : LocUtility.ToLower(letters[i]);
        return new string(letters);
    }

    /// <summary>Tags stay as they are. All filters but "uppercase" have to return as many letters as they get, because these are put back between the tags one by one.</summary>
    public static string ApplyFilterByName(string filterName, string text)
    {
        if (!text.Contains('<')) return ApplyFilter(filterName, text);
        // "ß" becomes two letters, so upper case cannot be put back like the other filters.
        if (filterName == "uppercase") return TagOrLetter().Replace(text, piece => piece.Length > 1 ? piece.Value : LocUtility.ToUpper(piece.Value));
        string letters = ApplyFilter(filterName, StripAllTags(text));
        int nextIndex = 0;
        return TagOrLetter().Replace(text, piece => piece.Length > 1 ? piece.Value : letters[nextIndex++].ToString());
    }

    static string ApplyFilter(string filterName, string text) => filterName switch
    {
        "capitalize" => UppercaseFirst(text),
        "lowercase" => LocUtility.ToLower(text),
        "uppercase" => LocUtility.ToUpper(text),
        "title" => CapitalizeWords(text),
        "glitch" => Glitch(text),
        _ => text,
    };

    /// <summary>Replaces every "_" by a random glitch symbol.</summary>
    public static string Glitch(string source)
    {
        string symbols = GameSettings.main.epoch == Epoch.Modern ? baseGlitchChars : extendedGlitchChars;
        return string.Concat(source.Select(c => c == '_' ? symbols[SharedRandom.Range(0, symbols.Length)] : c));
    }

    public static string Underline(string str) => AddCombiningMark(str, "\u0332");
    public static string Strikethrough(string str) => AddCombiningMark(str, "\u0336");

    /// <summary>Adds the mark after each code point, never between the two halves of a surrogate pair.</summary>
    static string AddCombiningMark(string str, string mark) => string.Concat(str.EnumerateRunes().Select(codePoint => codePoint + mark));

    // ---- markup

    /// <summary>Makes tags appear as text.</summary>
    public static string EscapeTags(string text) => text.Replace("<", "<\u200B");

    public static string DecodeHtmlEntities(string source) => source.Contains('&')
        ? source.Replace("&amp;", "&").Replace("&gt;", ">").Replace("&lt;", "<").Replace("&AMP;", "&").Replace("&GT;", ">").Replace("&LT;", "<")
        : source;

    public static string RemoveDupeSpaces(string source) => RepeatedSpaces().Replace(source, " ");
    public static string StripAllTags(string text) => Tag().Replace(text, "");
    public static string StripSpecificTag(string src, string tag) => StripTagList(src, [tag]);

    public static string StripTagList(string src, IReadOnlyCollection<string> tags) =>
        tags.Count == 0 ? src : Regex.Replace(src, RegexPatternFromTagList(tags), "", RegexOptions.Multiline);

    public static string RegexPatternFromTagList(IEnumerable<string> tags) => $@"</*({string.Join('|', tags)})\b[^>]*>";

    /// <summary>Also removes the character before "//", usually a space. Two slashes after a colon belong to an address and stay.</summary>
    public static string StripJsonComments(string json) => Comment().Replace(json, "");

    // ---- variables

    /// <summary>Replaces "${name}" by the variable's value, and "{if}[condition]text{end}" by the text if the condition is met.</summary>
    public static string InterpolateGameVariables(string text, bool loc)
    {
        foreach (Match block in ConditionalBlock().Matches(text))
            text = text.Replace(block.Value, GameStateManager.CheckCondition(block.Groups[1].Value, false) ? block.Groups[2].Value : "");
        foreach (Match placeholder in VariablePlaceholder().Matches(text))
        {
            string name = placeholder.Groups[1].Value;
            text = text.Replace(placeholder.Value, loc ? LocManager.main.LocVariable(name) : GameStateManager.GetGameVar(name).ToString());
        }
        return text;
    }

    /// <summary>Describes in everyday words, and in the player's language, how long ago a time is.</summary>
    public static string FriendlyTimeSince(DateTime then)
    {
        var age = DateTime.Now - then;
        int minutes = (int)MathF.Round((float)age.TotalMinutes, MidpointRounding.ToEven);
        if (age.TotalSeconds < 30) return Translate("just now", 44);
        if (minutes <= 1) return Translate("about a minute ago", 45);
        if (minutes < 120) return string.Format(Translate("{0} minutes ago", 46), minutes);
        if (age.TotalHours < 24) return string.Format(Translate("{0} hours ago", 47), (int)age.TotalHours);
        return age.TotalDays switch
        {
            < 2 => Translate("a day ago", 48),
            < 5 => string.Format(Translate("{0} days ago", 49), (int)age.TotalDays),
            < 30 => Translate("a while back", 50),
            < 120 => Translate("a long while back", 51),
            < 365 => Translate("a real long while back", 52),
            < 3650 => Translate("a damn long while back", 53),
            _ => Translate("damn this file is ancient", 54),
        };

        static string Translate(string us, int number) => LocManager.main.Loc(us, "MiscStringTids.json|" + number);
    }

    [GeneratedRegex(@"[\S]+")]
    private static partial Regex Word();
    [GeneratedRegex("[ \u3000]{2,}")]
    private static partial Regex RepeatedSpaces();
    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Tag();
    [GeneratedRegex("<[^>]*>|[\\s\\S]")]
    private static partial Regex TagOrLetter();
    [GeneratedRegex(@"\/\*[\s\S]*?\*\/|([^:]|^)\/\/.*$", RegexOptions.Multiline)]
    private static partial Regex Comment();
    [GeneratedRegex(@"{if}\[(.*?)\](.*?){end}")]
    private static partial Regex ConditionalBlock();
    [GeneratedRegex(@"\${(.*?)}")]
    private static partial Regex VariablePlaceholder();
}
