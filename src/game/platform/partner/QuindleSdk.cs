/*
 * Offers the partner's platform to the game as static classes that forward to the SDK object.
 * QuindleSdk reaches it mostly through SdkHolder.qdsdk, while the messaging and identity classes
 * ask SdkProvider.GetSdk() at each call. The state, profile and locale classes carry the data of a
 * change of user, from which UserID keeps the current profile. QuindleDeepLinkHandler stands
 * apart: it only records a link and does not report it to QuindleMessaging.
 */
using Quindle;

namespace Clv;

/// <summary>The partner's menu and button, locale, crash reports and events.</summary>
public static class QuindleSdk
{
    /// <summary>
    /// ShowQuindleMenu passes the number on unchanged, so it has to be one that the platform knows.
    /// </summary>
    public const int TOP_LEFT = 1, TOP_RIGHT = 2, BOTTOM_LEFT = 3, BOTTOM_RIGHT = 4, CENTER_RIGHT = 5;

    public class QuindleSdkState
    {
        public QuindleProfile currentProfile, previousProfile;
    }

    /// <summary>
    /// UserID hashes gamerProfileId into the name of the player's folder, so another form of the
    /// identifier would lead to another folder. The locale decides the game's language.
    /// </summary>
    public class QuindleProfile
    {
        public string gamerProfileId, loggingId, quindleAccessToken;
        public Locale locale;
    }

    public class Locale
    {
        public string language, country, variant;
    }

    public static bool IsInitialized => SdkProvider.IsInitialized();

    public static void ShowQuindleMenu(int location) => SdkHolder.qdsdk.ShowQuindleMenu(location);
    public static void HideQuindleMenu() => SdkHolder.qdsdk.HideQuindleMenu();
    public static void ShowQuindleAccessButton() => SdkHolder.qdsdk.ShowQuindleAccessButton();
    public static void HideQuindleAccessButton() => SdkHolder.qdsdk.HideQuindleAccessButton();
    public static void SetLocale(Locale locale) => SdkHolder.qdsdk.SetLocale(locale);
    public static void LogHandledException(Exception exception) => SdkHolder.qdsdk.LogHandledException(exception);
    public static void LeaveBreadcrumb(string message) => SdkHolder.qdsdk.LeaveBreadcrumb(message);
    public static void SendCLEvent(string clTypeName, string eventDataJson) => SdkHolder.qdsdk.SendCLEvent(clTypeName, eventDataJson);
    public static Quindle.Stats GetQuindleStats() => new();
}

/// <summary>Passes push notifications and deep links on to the platform. Tokens are never logged.</summary>
public static class QuindleMessaging
{
    /// <summary>
    /// The Android implementation sends the position in this list, from 0 for
    /// PushNotificationReceived to 5 for LocalNotificationScheduled, so new members belong at the
    /// end.
    /// </summary>
    public enum MessagingEventType
    {
        PushNotificationReceived, PushNotificationPresented, PushNotificationAcknowledged, PushNotificationDismissed, PushNotificationIgnored, LocalNotificationScheduled,
    }

    public static void OnPushToken(string pushDeviceToken)
    {
        QdLog.Log("OnPushToken ");
        SdkProvider.GetSdk().OnPushToken(pushDeviceToken);
    }

    public static void OnMessagingEvent(MessagingEventType eventType, string jsonString)
    {
        QdLog.Log("onMessagingEvent " + eventType);
        SdkProvider.GetSdk().OnMessagingEvent(eventType, jsonString);
    }

    public static void OnDeeplinkReceived(string deepLinkURL, bool processedByGame)
    {
        QdLog.Log($"OnDeeplinkReceived deepLinkURL={deepLinkURL} processedByGame={processedByGame}");
        SdkProvider.GetSdk().OnDeeplinkReceived(deepLinkURL, processedByGame);
    }
}

/// <summary>The identity of the current player and of others.</summary>
public static class QuindlePlayerIdentity
{
    public static PlayerIdentity GetCurrentPlayer() => SdkProvider.GetSdk().GetCurrentPlayer();
    public static Task<GetPlayerIdentitiesResult> GetPlayerIdentities(List<string> playerIds) => SdkProvider.GetSdk().GetPlayerIdentities(playerIds);
}

/// <summary>Stores the link with which the game was opened. The first instance stays for the whole run.</summary>
public class QuindleDeepLinkHandler : VexelBehavior
{
    public static QuindleDeepLinkHandler Instance;
    /// <summary>The link with which the game was started. To be set by systems that open games by links.</summary>
    public static string LaunchUrl = "";

    /// <summary>
    /// Stays at "[none]" until a link arrives, so readers have to compare with that text rather
    /// than with null.
    /// </summary>
    public string deeplinkURL = "[none]";

    protected override void Create()
    {
        QdLog.Log("QuindleDeepLinkHandler awake");
        // A later instance removes its own node and returns before it touches the link of the
        // first.
        if (Instance.Exists())
        {
            node.Destroy();
            return;
        }
        Instance = this;
        // LaunchUrl is read only here, so it has to be set before the first instance is created.
        if (LaunchUrl != "") onDeepLinkActivated(LaunchUrl);
        node.SetParent(null);
        node.persistent = true;
    }

    /// <summary>
    /// Replaces the previous link; earlier ones are not kept.
    /// </summary>
    public void onDeepLinkActivated(string url)
    {
        deeplinkURL = url;
        QdLog.Log("deeplinkURL = " + url);
    }
}
