using System.Globalization;

namespace Clv;

/// <summary>Who is playing, and which of the game's languages they would like. A desktop knows no profile, but the system's language.</summary>
public static class UserID
{
    /// <summary>An exact match wins; otherwise the last row with which the locale begins.</summary>
    static readonly (string name, string lang)[] languages =
    [
        ("en", "english"), ("es", "latam spanish"), ("pt", "brazilian portuguese"), ("es-es", "spanish"), ("fr", "french"),
        ("de", "german"), ("it", "italian"), ("pl", "polish"), ("sv", "swedish"), ("ru", "russian"), ("tr", "turkish"),
        ("ja", "japanese"), ("ko", "korean"), ("zh", "simplified chinese"), ("zh-hant", "traditional chinese"),
        ("th", "thai"), ("ar", "arabic"), ("es-gq", "spanish"), ("es-ph", "spanish"), ("es-ad", "spanish"),
    ];

    public static string GetProfileID() => null;

    public static string GetProfileLanguage()
    {
        string locale = Locale(Devices.Display.Language);
        string found = "english";
        foreach (var (name, lang) in languages)
            if (locale == name) return lang;
            else if (locale.StartsWith(name, StringComparison.Ordinal)) found = lang;
        return found;
    }

    /// <summary>The language alone, such as "pt" or "zh-hant"; for Spanish the country tells two of ours apart.</summary>
    static string Locale(string tag)
    {
        string full = (tag ?? "").Replace('_', '-').ToLowerInvariant();
        if (full.StartsWith("es-")) return full;
        try
        {
            var culture = CultureInfo.GetCultureInfo(full);
            return (culture.IsNeutralCulture ? culture : culture.Parent).Name.ToLowerInvariant();
        }
        catch (CultureNotFoundException)
        {
            return full;
        }
    }
}
