/*
 * Holds the exact lower-case keys that identify languages. LocManager compares them with
 * LocLanguage.name to pick language-specific behaviour, and goes through the list to find the
 * LocLanguage resources when it has been given no languages.
 */
namespace Clv;

public static class LanguageNames
{
    public const string Arabic = "arabic";
    public const string BrazilianPortuguese = "brazilian portuguese";
    /// <summary>
    /// LocManager falls back to this key when the settings name no language, and returns the source
    /// text unchanged for it.
    /// </summary>
    public const string English = "english";
    public const string French = "french";
    public const string German = "german";
    public const string Italian = "italian";
    public const string Japanese = "japanese";
    public const string Korean = "korean";
    public const string LatamSpanish = "latam spanish";
    public const string Polish = "polish";
    public const string Russian = "russian";
    public const string SimplifiedChinese = "simplified chinese";
    public const string Spanish = "spanish";
    public const string Swedish = "swedish";
    public const string Thai = "thai";
    public const string TraditionalChinese = "traditional chinese";
    public const string Turkish = "turkish";

    /// <summary>In the order of the Classic language selection.</summary>
    public static readonly string[] all =
    [
        English, French, Italian, German, Spanish, LatamSpanish, BrazilianPortuguese, Polish, Swedish, Turkish, Russian,
        Japanese, Korean, SimplifiedChinese, TraditionalChinese, Thai, Arabic,
    ];
}
