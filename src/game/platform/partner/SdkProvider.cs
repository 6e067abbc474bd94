using System.Collections.Concurrent;
using Clv;

namespace Quindle;

/// <summary>Chooses the partner's platform once in a run, and brings what that tells from its own threads into the game's frames.</summary>
public class SdkProvider : VexelBehavior
{
    public enum Platform { Unsupported, Editor, Phone }

    static readonly Lock initializationLock = new();
    static SdkApi sdkImpl;

    /// <summary>What the provider takes this machine for; nothing else asks it.</summary>
    public static Platform platform;
    /// <summary>The way to the platform's own objects, on a phone.</summary>
    public static IPartnerBridge bridge;
    /// <summary>For scenes that try the platform out.</summary>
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

    /// <summary>The platform may also send its events by name.</summary>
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
                Platform.Phone => new QuindleSdkAndroidImpl(bridge),
                _ => throw new PlatformNotSupportedException("unsupported platform"),
            };
            sdkImpl.SetupCrashReport();
        }
    }

    /// <summary>As if the game had just been started.</summary>
    public static void Reset()
    {
        (sdkImpl, platform, bridge) = (null, Platform.Unsupported, null);
        QuindleEventSenderImpl.Forget();
        UserID.quindleProfile = null;
    }
}

public static class SdkHolder
{
    public static SdkApi qdsdk => SdkProvider.GetSdk();
}

/// <summary>Events wait here, from any thread, until a frame hands them on in their order.</summary>
public static class QuindleEventSenderImpl
{
    static readonly ConcurrentQueue<Event.QuindleEvent> eventQueue = new();
    static Event.QuindleEventReceiver gameAppEventReceiver;

    public static void RegisterEventReceiver(Event.QuindleEventReceiver receiver) => gameAppEventReceiver = receiver;

    public static void AddQuindleEvent(string eventMessage) => eventQueue.Enqueue(Event.Parse<Event.QuindleEvent>(eventMessage));

    /// <summary>One that nobody understands ends this frame's; those behind it come in the next.</summary>
    public static void DispatchEventsToGameApp()
    {
        while (eventQueue.TryDequeue(out var next))
        {
            QdLog.Log("QuindleEventSenderImpl " + next.eventId);
            Deliver(next);
        }
    }

    static void Deliver(Event.QuindleEvent told)
    {
        switch (told.eventId)
        {
            case Event.ON_QUINDLE_UI_VISIBLE: gameAppEventReceiver?.OnQuindleUIVisible(); break;
            case Event.ON_QUINDLE_UI_HIDDEN: gameAppEventReceiver?.OnQuindleUIHidden(); break;
            case Event.ON_USER_STATE_CHANGE:
                var state = Event.Parse<QuindleSdk.QuindleSdkState>(told.eventMsg);
                if (string.IsNullOrEmpty(state.currentProfile?.gamerProfileId)) state.currentProfile = null;
                if (string.IsNullOrEmpty(state.previousProfile?.gamerProfileId)) state.previousProfile = null;
                // Somebody has come, or gone.
                if (state.currentProfile == null != (state.previousProfile == null)) SdkProvider.GetSdk().UpdateCrashReportConfig();
                gameAppEventReceiver?.OnUserStateChange(state);
                break;
            default: throw new NotImplementedException($"Nobody knows the event \"{told.eventId}\"");
        }
    }

    public static void Forget()
    {
        eventQueue.Clear();
        gameAppEventReceiver = null;
    }
}
