namespace Clv;

/// <summary>
/// Sends gamepad input to the object that was added last, or to the <see cref="Selectable"/> objects of the scene if there is none.
/// The object can have methods whose names start with OnGamepad: Pause, Action, Cancel, Select, Scroll, Cycle, Focus, Defocus, Enable and Disable.
/// </summary>
public static partial class Gamepad
{
    public static bool locked;
    public static object context;
    public static List<object> stack = [];
    public static GamepadActions actions = new();
    public static bool enabled { get; private set; }

    /// <summary>Time in seconds in which a new scene ignores the action button after a skipped title card: players often press it again.</summary>
    const float SkipCooldown = 1;
    static double actionsAllowedFrom;

    static readonly KeyRepeat selectRepeat = new(0.5f, 1), scrollRepeat = new(0.25f, 2), cycleRepeat = new(0.25f, 2);

    public static void Init()
    {
        locked = false;
        stack = [];
        actions = new GamepadActions();
        StopRepeats();
        actionsAllowedFrom = SkippablePause.WasAnySkipped ? Clock.Time + SkipCooldown : 0;
        SkippablePause.WasAnySkipped = false;
        context = null;
        UpdateStickThreshold();
        Selectable.Clear();
    }

    /// <summary>The left stick only selects if an object has requested the gamepad. Otherwise it moves the character.</summary>
    static void UpdateStickThreshold() => actions.Select.StateThreshold = context != null ? 0.5f : 2;

    public static void Enable()
    {
        enabled = true;
        if (context == null) Selectable.Enable();
        else CallContext("OnGamepadEnable");
        LogContext("Gamepad Enabled @ ");
    }

    public static void Disable()
    {
        enabled = false;
        if (context == null) Selectable.Disable();
        else CallContext("OnGamepadDisable");
        LogContext("Gamepad Disabled @ ");
    }

    public static void Add(object obj)
    {
        NotifyFocus("OnGamepadDefocus", "Gamepad Defocus: ");
        stack.Add(obj);
        Bind(obj);
        LogContext("Gamepad Added: ");
        NotifyFocus("OnGamepadFocus", "Gamepad Focus: ");
    }

    public static void Remove(object obj)
    {
        if (!stack.Contains(obj)) return;
        NotifyFocus("OnGamepadDefocus", "Gamepad Defocus: ");
        LogContext("Gamepad Removed: ");
        stack.Remove(obj);
        Bind(stack.LastOrDefault());
        NotifyFocus("OnGamepadFocus", "Gamepad Focus: ");
    }

    static void Bind(object receiver)
    {
        context = receiver;
        UpdateStickThreshold();
        // Windows request the gamepad when they open, whichever device the player uses. When one closes, the window below it gets the gamepad back, and must not receive the second press, either.
        if (receiver != null) DoubleClicks.IgnoreSecondPress();
        if (!enabled) return;
        if (context != null) Selectable.Disable();
        else Selectable.Enable();
    }

    /// <summary>Ignores held directions until the next press, so that a player who is still walking does not select an option that has just appeared.</summary>
    public static void StopRepeats()
    {
        selectRepeat.WaitForRelease();
        scrollRepeat.WaitForRelease();
        cycleRepeat.WaitForRelease();
    }

    /// <summary>Whether this object currently receives the gamepad's input.</summary>
    public static bool Live(object obj) => enabled && !locked && context == obj;

    public static string DebugContext() => context?.ToString() ?? "Selectables";

    /// <summary>The receiver is checked again for each event, because the previous one may have changed it.</summary>
    public static void Dispatch()
    {
        if (!enabled || locked || !Devices.Display.IsFocused) return;
        if (actions.Pause.WasPressed) CallContext("OnGamepadPause");
        if (actions.Action.WasPressed && Clock.Time >= actionsAllowedFrom)
        {
            if (context != null) CallContext("OnGamepadAction");
            else Selectable.Exec();
        }
        if (actions.Cancel.WasPressed) CallContext("OnGamepadCancel");

        var dpad = actions.Dpad;
        // Without a context, the left stick and its keys move the character.
        bool hasContext = context != null;
        DispatchDirection("OnGamepadSelect", selectRepeat, dpad.WasPressed || actions.Select.WasPressed, dpad.IsPressed || hasContext && actions.Select.IsPressed, actions.Select);
        DispatchDirection("OnGamepadScroll", scrollRepeat, actions.Scroll.WasPressed, actions.Scroll.IsPressed, actions.Scroll);
        if (ContextAccepts("OnGamepadCycle") && cycleRepeat.Step(actions.Cycle.WasPressed, actions.Cycle.IsPressed))
        {
            if (context != null) CallContext("OnGamepadCycle", actions.Cycle.Value.X);
            else Selectable.Cycle(actions.Cycle.Value.X);
        }
    }

    static void DispatchDirection(string method, KeyRepeat repeat, bool isPressed, bool isHeld, NewInputVector vector)
    {
        if (!ContextAccepts(method)) return;
        // With a context, keys also work without a gamepad.
        if (context != null) (isPressed, isHeld) = (isPressed || vector.AnyButtonWasPressed(), isHeld || vector.AnyButtonIsPressed());
        if (!repeat.Step(isPressed, isHeld)) return;
        var direction = actions.Dpad.IsPressed ? actions.Dpad.Value : vector.Value;
        if (context != null) CallContext(method, SnapToAxis(direction));
        else Selectable.Select(direction);
    }

    /// <summary>Limits a direction to its main axis, because players rarely push the stick exactly straight.</summary>
    static Vector2 SnapToAxis(Vector2 direction) => (MathF.Abs(direction.X) - MathF.Abs(direction.Y)) switch
    {
        > 0 => direction with { Y = 0 },
        < 0 => direction with { X = 0 },
        _ => direction,
    };

    static bool ContextAccepts(string method) => context == null || Messages.HasMethod(context.GetType(), method);

    static void CallContext(string method, object argument = null)
    {
        if (context.Exists()) Messages.Call(context, method, argument);
    }

    static void NotifyFocus(string method, string logPrefix)
    {
        if (!enabled || context == null || !ContextAccepts(method)) return;
        CallContext(method);
        LogContext(logPrefix);
    }

    static void LogContext(string prefix) => DebugManager.Log(() => prefix + DebugContext(), DebugMask.Input);
}
