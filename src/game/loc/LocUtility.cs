using System.Globalization;
using System.Text;
using System.Xml;

namespace Clv;

/// <summary>Helpers for translated texts, such as letter case, numerals and Arabic letter forms.</summary>
public static class LocUtility
{
    const string pageResourceName = "PopupText";
    static XmlDocument pageXml;

    /// <summary>Replaces "_" by a non-breaking space, for which it stands in all languages but English.</summary>
    public static string PostprocessNonEnglishText(string text) => LocManager.main.NotEnglish
        ? text.Replace("_\u200B", TextUtils.NBSP_UNICODE).Replace("_", TextUtils.NBSP_UNICODE)
        : text;

    // ---- case

    public static CultureInfo GetCurrentCultureInfo() => LocManager.main.Exists() && LocManager.main.loaded
        ? CultureInfo.GetCultureInfo(LocManager.main.activeLanguage.languageTag ?? "")
        : CultureInfo.InvariantCulture;

    /// <summary>"ß" has no upper-case form in .NET: it becomes "SS".</summary>
    public static string ToUpper(string s, CultureInfo culture = null) => s.Replace("ß", "SS").ToUpper(culture ?? GetCurrentCultureInfo());
    public static char ToUpper(char c, CultureInfo culture = null) => char.ToUpper(c, culture ?? GetCurrentCultureInfo());
    public static string ToLower(string s, CultureInfo culture = null) => s.ToLower(culture ?? GetCurrentCultureInfo());
    public static char ToLower(char c, CultureInfo culture = null) => char.ToLower(c, culture ?? GetCurrentCultureInfo());

    // ---- numbers

    const string HanDigits = "一二三四五六七八九";

    /// <summary>Returns the number of an act or scene in the notation of the current language.</summary>
    public static string GetNumeral(int number) => LocManager.main.activeLanguage.name switch
    {
        LanguageNames.Korean => number.ToString(CultureInfo.InvariantCulture),
        LanguageNames.Japanese or LanguageNames.SimplifiedChinese or LanguageNames.TraditionalChinese when number is > 0 and < 100 =>
            (number < 20 ? "" : HanDigits[number / 10 - 1]) + (number < 10 ? "" : "十") + (number % 10 == 0 ? "" : HanDigits[number % 10 - 1]),
        _ => TextUtils.GetRomanNumeral(number),
    };

    // ---- Arabic

    public static string ApplyArabicFixer(string s) => s.Contains('\n') || s.Contains('<') ? ApplyArabicFixerComplex(s) : ApplyArabicFixerSimple(s);

    /// <summary>Replaces letters by the form that their neighbours require, and keeps their order.</summary>
    public static string ApplyArabicFixerSimple(string s) => Reverse(ArabicShaping.Shape(s));

    /// <summary>Converts the text between tags and line breaks, and leaves the tags as they are.</summary>
    public static string ApplyArabicFixerComplex(string s)
    {
        var output = new StringBuilder();
        var tag = new StringBuilder();
        bool isInTag = false;
        foreach (string line in s.Split('\n'))
        {
            tag.Clear();
            var run = new StringBuilder();
            foreach (char c in line)
            {
                if (isInTag)
                {
                    tag.Append(c);
                    if (c != '>') continue;
                    output.Append(tag);
                    isInTag = false;
                }
                else if (c != '<') run.Append(c);
                else
                {
                    output.Append(ApplyArabicFixerSimple(run.ToString()));
                    run.Clear();
                    tag.Clear().Append(c);
                    isInTag = true;
                }
            }
            output.Append(isInTag ? tag.ToString() : ApplyArabicFixerSimple(run.ToString())).Append('\n');
        }
        return output.ToString(0, output.Length - 1);
    }

    public static string Reverse(string s)
    {
        var letters = s.ToCharArray();
        Array.Reverse(letters);
        return new string(letters);
    }

    // ---- pages and sources

    /// <summary>Returns the text of a popup page.</summary>
    public static string GetPage(string pageName)
    {
        pageXml ??= XmlUtils.Parse(Resources.Find<TextAsset>(pageResourceName));
        var page = pageXml.SelectNodes("//page").Cast<XmlNode>().FirstOrDefault(node => node.GetAttribute("name", null) == pageName)
            ?? throw new KeyNotFoundException($"There is no page \"{pageName}\"");
        string text = LocManager.main.Loc(page.InnerXml, page.GetAttribute("tid", null));
        return PostprocessNonEnglishText(TextUtils.TrimLines(text));
    }

    public static StringToLocalize? GetLocData(Node go) => go.OrNull()?.Get<DebugLocData>()?.locString;

    /// <summary>Describes where the text of a node comes from, for developers.</summary>
    public static string PrintLocData(Node go)
    {
        if (GetLocData(go) is not { } data) return "n/a";
        return LocManager.main.tsMap?.ForTid(data.tid) is { } location ? $"[{location.spreadsheet} @ {location.row}] - '{data.us}'" : "not found. tid: " + data.tid;
    }
}
