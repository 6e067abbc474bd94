using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Quindle;

namespace Clv;

/// <summary>The current player, and their preferred language. If no platform reports a player, the system's language is used.</summary>
public static class UserID
{
    /// <summary>The game's language for each locale. An exact match wins, otherwise the last row with which the locale begins.</summary>
    static readonly (string localePrefix, string language)[] languages =
    [
        ("en", "english"), ("es", "latam spanish"), ("pt", "brazilian portuguese"), ("es-es", "spanish"), ("fr", "french"),
        ("de", "german"), ("it", "italian"), ("pl", "polish"), ("sv", "swedish"), ("ru", "russian"), ("tr", "turkish"),
        ("ja", "japanese"), ("ko", "korean"), ("zh", "simplified chinese"), ("zh-hant", "traditional chinese"),
        ("th", "thai"), ("ar", "arabic"), ("es-gq", "spanish"), ("es-ph", "spanish"), ("es-ad", "spanish"),
    ];

    /// <summary>The profile that the platform reported last.</summary>
    public static QuindleSdk.QuindleProfile quindleProfile;
    internal static readonly Event.QuindleEventReceiver Receiver = new ProfileListener();

    sealed class ProfileListener : Event.QuindleEventReceiver
    {
        public void OnQuindleUIVisible() { }
        public void OnQuindleUIHidden() { }
        public void OnUserStateChange(QuindleSdk.QuindleSdkState state) => quindleProfile = state.currentProfile;
    }

    public static string GetProfileID() => quindleProfile?.gamerProfileId;

    /// <summary>Returns the name of the player's own folder, or "" without a profile. The identifier is hashed, because it may contain anything.</summary>
    public static string GetProfileFolder() => GetProfileID() is { Length: > 0 } id ? "player-" + Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(id)))[..24] : "";

    public static string GetProfileLanguage()
    {
        string locale = quindleProfile != null ? GetLocaleKey(quindleProfile.locale) : GetLanguageCode(Devices.Display.Language);
        string profileLanguage = "english";
        foreach (var (localePrefix, language) in languages)
            if (locale == localePrefix) return language;
            else if (locale.StartsWith(localePrefix, StringComparison.Ordinal)) profileLanguage = language;
        return profileLanguage;
    }

    /// <summary>Returns the language, for Spanish with the country.</summary>
    static string GetLocaleKey(QuindleSdk.Locale locale)
    {
        string language = (locale?.language ?? "").ToLowerInvariant();
        return language == "es" ? $"es-{locale.country?.ToLowerInvariant()}" : language;
    }

    /// <summary>Returns the language without its country, such as "pt" or "zh-hant". Spanish keeps the country, because the game distinguishes two variants of Spanish.</summary>
    static string GetLanguageCode(string tag)
    {
        string normalizedTag = (tag ?? "").Replace('_', '-').ToLowerInvariant();
        if (normalizedTag.StartsWith("es-")) return normalizedTag;
        try
        {
            var culture = CultureInfo.GetCultureInfo(normalizedTag);
            return (culture.IsNeutralCulture ? culture : culture.Parent).Name.ToLowerInvariant();
        }
        catch (CultureNotFoundException)
        {
            return normalizedTag;
        }
    }
}
