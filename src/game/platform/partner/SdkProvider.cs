using System.Collections.Concurrent;
using Clv;

namespace Quindle;

/// <summary>Selects the partner's platform once per run, and delivers its events on the game's own thread.</summary>
public class SdkProvider : VexelBehavior
{
    public enum Platform { Unsupported, Editor, Phone }

    static readonly Lock initializationLock = new();
    static SdkApi sdkImpl;

    /// <summary>The platform in use. In the game, only <see cref="simulatedPlatform"/> selects one.</summary>
    public static Platform platform;
    /// <summary>Access to the platform's own objects, for <see cref="Platform.Phone"/>.</summary>
    public static IPartnerBridge Bridge;
    /// <summary>Lets scenes simulate a platform, to try it out.</summary>
    public Platform simulatedPlatform;

    public static bool IsInitialized() => sdkImpl != null;

    protected override void Create()
    {
        if (simulatedPlatform != Platform.Unsupported) platform = simulatedPlatform;
        Event.RegisterEventReceiver(UserID.Receiver);
        InitializeSdkImpl();
        QdLog.Log(name);
    }

    protected override void Update() => QuindleEventSenderImpl.DispatchEventsToGameApp();

    /// <summary>The platform may also send its events by calling this method by name.</summary>
    public void OnQdEvent(string eventMessage) => QuindleEventSenderImpl.AddQuindleEvent(eventMessage);

    public static SdkApi GetSdk()
    {
        if (sdkImpl == null) InitializeSdkImpl();
        return sdkImpl;
    }

    public static void InitializeSdkImpl()
    {
        lock (initializationLock)
        {
            if (sdkImpl != null) return;
            sdkImpl = platform switch
            {
                Platform.Editor => new QuindleSdkDummyImpl(),
                Platform.Phone => new QuindleSdkAndroidImpl(Bridge),
                _ => throw new PlatformNotSupportedException("unsupported platform"),
            };
            sdkImpl.SetupCrashReport();
        }
    }

    /// <summary>Returns to the state at the start of the game.</summary>
    public static void Reset()
    {
        (sdkImpl, platform, Bridge) = (null, Platform.Unsupported, null);
        QuindleEventSenderImpl.Reset();
        UserID.quindleProfile = null;
    }
}

public static class SdkHolder
{
    public static SdkApi qdsdk => SdkProvider.GetSdk();
}

/// <summary>Queues events from any thread until the next frame delivers them in order.</summary>
public static class QuindleEventSenderImpl
{
    static readonly ConcurrentQueue<Event.QuindleEvent> eventQueue = new();
    static Event.QuindleEventReceiver gameAppEventReceiver;

    public static void RegisterEventReceiver(Event.QuindleEventReceiver receiver) => gameAppEventReceiver = receiver;

    public static void AddQuindleEvent(string eventMessage) => eventQueue.Enqueue(Event.Parse<Event.QuindleEvent>(eventMessage));

    /// <summary>An unknown event ends the delivery with an exception. The events behind it are delivered in the next frame.</summary>
    public static void DispatchEventsToGameApp()
    {
        while (eventQueue.TryDequeue(out var nextEvent))
        {
            QdLog.Log("QuindleEventSenderImpl " + nextEvent.eventId);
            Deliver(nextEvent);
        }
    }

    static void Deliver(Event.QuindleEvent received)
    {
        switch (received.eventId)
        {
            case Event.ON_QUINDLE_UI_VISIBLE: gameAppEventReceiver?.OnQuindleUIVisible(); break;
            case Event.ON_QUINDLE_UI_HIDDEN: gameAppEventReceiver?.OnQuindleUIHidden(); break;
            case Event.ON_USER_STATE_CHANGE:
                var state = Event.Parse<QuindleSdk.QuindleSdkState>(received.eventMsg);
                if (string.IsNullOrEmpty(state.currentProfile?.gamerProfileId)) state.currentProfile = null;
                if (string.IsNullOrEmpty(state.previousProfile?.gamerProfileId)) state.previousProfile = null;
                // A player has signed in or out.
                if (state.currentProfile == null != (state.previousProfile == null)) SdkProvider.GetSdk().UpdateCrashReportConfig();
                gameAppEventReceiver?.OnUserStateChange(state);
                break;
            default: throw new NotImplementedException($"Unknown event \"{received.eventId}\"");
        }
    }

    public static void Reset()
    {
        eventQueue.Clear();
        gameAppEventReceiver = null;
    }
}
