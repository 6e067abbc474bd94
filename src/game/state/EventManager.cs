namespace Clv;

/// <summary>Named events. Raising an event calls its listeners before the caller continues.</summary>
[Order(-100)]
public class EventManager : VexelBehavior
{
    public static EventManager main;

    public readonly Dictionary<string, List<EventCallback>> registeredEventCallbacks = [];

    protected override void Create()
    {
        if (main.Exists()) throw new InvalidOperationException("You should only have one EventManager component in a scene.");
        main = this;
        Log.Info($"[CLV] {TimeUtils.Elapsed()} Scene: {Stage.SceneName}");
    }

    protected override void Start()
    {
        if (DebugManager.main.Exists() && DebugManager.Debug)
            AddEventListener("test-event", () => DebugManager.Log("test event fired"));
    }

    public static void AddEventListener(string eventName, Action callback, bool once = false)
    {
        if (string.IsNullOrEmpty(eventName))
        {
            DebugManager.LogWarning("tried to register callback for empty event", DebugMask.Events);
            return;
        }
        var callbacksByEvent = main.registeredEventCallbacks;
        if (!callbacksByEvent.TryGetValue(eventName, out var callbacks)) callbacksByEvent[eventName] = callbacks = [];
        callbacks.Add(new EventCallback { callback = callback, once = once });
    }

    /// <summary>Removes the first registration of this method of this object.</summary>
    public static void RemoveEventListener(string eventName, Action callback)
    {
        if (!main.registeredEventCallbacks.TryGetValue(eventName, out var callbacks)) return;
        var registration = callbacks.Find(e => e.callback == callback);
        if (registration != null) registration.markForRemoval = true;
    }

    public static void RemoveEventListeners(string eventName)
    {
        // A pass that is in progress finds the list empty and calls no further listener.
        if (main.registeredEventCallbacks.Remove(eventName, out var callbacks)) callbacks.Clear();
    }

    /// <summary>Raises one event, or several that are separated by ",". Does nothing in scenes without an event manager.</summary>
    public static void TriggerEvent(string eventName)
    {
        if (string.IsNullOrEmpty(eventName) || !main.Exists()) return;
        if (eventName.Contains(','))
        {
            foreach (string name in eventName.Split(',')) TriggerEvent(name);
            return;
        }
        if (!main.registeredEventCallbacks.TryGetValue(eventName, out var callbacks))
        {
            DebugManager.Log("Unregistered: " + eventName, DebugMask.Events);
            return;
        }
        DebugManager.Log(eventName, DebugMask.Events);
        main.CallListeners(eventName, callbacks);
    }

    /// <summary>Logs a listener's exception instead of passing it on, so that one failing object stops neither a save nor a conversation or action.</summary>
    public static void TriggerEventSafely(string eventNames)
    {
        // A failure must not suppress the other events of a list.
        foreach (string eventName in eventNames?.Split(',') ?? [])
            try
            {
                TriggerEvent(eventName);
            }
            catch (Exception failure)
            {
                Log.Failure(failure, $"Event \"{eventName}\"");
            }
    }

    // A listener that fails ends the pass, and its exception reaches the caller. The pass works on a copy, because listeners may register, remove and trigger meanwhile.
    void CallListeners(string eventName, List<EventCallback> callbacks)
    {
        var listeners = callbacks.ToArray();
        foreach (var listener in listeners)
        {
            if (listener.markForRemoval || !callbacks.Contains(listener)) continue;
            if (listener.once) listener.markForRemoval = true;
            listener.callback();
        }
        if (registeredEventCallbacks.TryGetValue(eventName, out var currentCallbacks))
            currentCallbacks.RemoveAll(e => e.markForRemoval && listeners.Contains(e));
    }
}
