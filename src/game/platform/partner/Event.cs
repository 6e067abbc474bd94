/*
 * Names the platform's events, declares what a receiver has to handle, and passes the game's
 * receiver on to QuindleEventSenderImpl.
 */
using System.Text.Json;
using Clv;

namespace Quindle;

/// <summary>Events that the platform sends to the game.</summary>
public static class Event
{
    public const string ON_USER_STATE_CHANGE = "onUserStateChange", ON_QUINDLE_UI_VISIBLE = "onQuindleUiVisible", ON_QUINDLE_UI_HIDDEN = "onQuindleUiHidden";

    public class QuindleEvent
    {
        public string eventId, eventMsg;
    }

    public interface QuindleEventReceiver
    {
        void OnQuindleUIVisible();
        void OnQuindleUIHidden();
        void OnUserStateChange(QuindleSdk.QuindleSdkState state);
    }

    /// <summary>Replaces the current receiver.</summary>
    public static void RegisterEventReceiver(QuindleEventReceiver receiver) => QuindleEventSenderImpl.RegisterEventReceiver(receiver);

    /// <summary>
    /// Malformed text throws a JsonException, and the JSON text null gives null for a class, so
    /// callers must expect both.
    /// </summary>
    internal static T Parse<T>(string text) => JsonSerializer.Deserialize<T>(text, JsonRecords.Default.Options);
}
