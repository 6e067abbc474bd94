namespace Clv;

/// <summary>
/// Sends gamepad input to the object that was added last, or to the <see cref="Selectable"/> objects of the scene if there is none.
/// The object can have any of the methods OnGamepadPause, Action, Cancel, Select, Scroll, Cycle, Focus, Defocus, Enable and Disable.
/// </summary>
public static partial class Gamepad
{
    public static bool locked;
    public static object context;
    public static List<object> stack = [];
    public static GamepadActions actions = new();
    public static bool enabled { get; private set; }

    /// <summary>Time in seconds in which a new scene ignores the action button after a skipped title card: players often press it again.</summary>
    const float Haste = 1;
    static double choosesFrom;

    static readonly KeyRepeat selectRepeat = new(0.5f, 1), scrollRepeat = new(0.25f, 2), cycleRepeat = new(0.25f, 2);

    public static void Init()
    {
        locked = false;
        stack = [];
        actions = new GamepadActions();
        StopRepeats();
        choosesFrom = SkippablePause.wasAnySkipped ? Clock.Time + Haste : 0;
        SkippablePause.wasAnySkipped = false;
        context = null;
        ShareLeftStick();
        Selectable.Clear();
    }

    /// <summary>The left stick only selects if an object has requested the gamepad. Otherwise it moves the character.</summary>
    static void ShareLeftStick() => actions.Select.StateThreshold = context != null ? 0.5f : 2;

    public static void Enable()
    {
        enabled = true;
        if (context == null) Selectable.Enable();
        else Tell("OnGamepadEnable");
        Note("Gamepad Enabled @ ");
    }

    public static void Disable()
    {
        enabled = false;
        if (context == null) Selectable.Disable();
        else Tell("OnGamepadDisable");
        Note("Gamepad Disabled @ ");
    }

    public static void Add(object obj)
    {
        TellFocus("OnGamepadDefocus", "Gamepad Defocus: ");
        stack.Add(obj);
        Bind(obj);
        Note("Gamepad Added: ");
        TellFocus("OnGamepadFocus", "Gamepad Focus: ");
    }

    public static void Remove(object obj)
    {
        if (!stack.Contains(obj)) return;
        TellFocus("OnGamepadDefocus", "Gamepad Defocus: ");
        Note("Gamepad Removed: ");
        stack.Remove(obj);
        Bind(stack.LastOrDefault());
        TellFocus("OnGamepadFocus", "Gamepad Focus: ");
    }

    static void Bind(object receiver)
    {
        context = receiver;
        ShareLeftStick();
        if (!enabled) return;
        if (context != null) Selectable.Disable();
        else Selectable.Enable();
    }

    /// <summary>Ignores held directions until they are released. Called when new options appear, so that a player who is still walking does not select one.</summary>
    public static void StopRepeats()
    {
        selectRepeat.Spend();
        scrollRepeat.Spend();
        cycleRepeat.Spend();
    }

    /// <summary>Whether this object currently receives the gamepad's input.</summary>
    public static bool Live(object obj) => enabled && !locked && context == obj;

    public static string DebugContext() => context?.ToString() ?? "Selectables";

    /// <summary>The receiver is checked again for each event, because the previous one may have changed it.</summary>
    public static void Dispatch()
    {
        if (!enabled || locked || !Devices.Display.Focused) return;
        if (actions.Pause.WasPressed) Tell("OnGamepadPause");
        if (actions.Action.WasPressed && Clock.Time >= choosesFrom)
        {
            if (context != null) Tell("OnGamepadAction");
            else Selectable.Exec();
        }
        if (actions.Cancel.WasPressed) Tell("OnGamepadCancel");

        var dpad = actions.Dpad;
        // If no window uses them, the left stick and its keys move the character.
        bool selects = context != null;
        Direct("OnGamepadSelect", selectRepeat, dpad.WasPressed || actions.Select.WasPressed, dpad.IsPressed || selects && actions.Select.IsPressed, actions.Select);
        Direct("OnGamepadScroll", scrollRepeat, actions.Scroll.WasPressed, actions.Scroll.IsPressed, actions.Scroll);
        if (Answers("OnGamepadCycle") && cycleRepeat.Step(actions.Cycle.WasPressed, actions.Cycle.IsPressed))
        {
            if (context != null) Tell("OnGamepadCycle", actions.Cycle.Value.X);
            else Selectable.Cycle(actions.Cycle.Value.X);
        }
    }

    static void Direct(string operation, KeyRepeat repeat, bool pressed, bool held, NewInputVector vector)
    {
        if (!Answers(operation)) return;
        // In menus, keys also select without a gamepad. Elsewhere they move the character.
        if (context != null) (pressed, held) = (pressed || vector.AnyButtonWasPressed(), held || vector.AnyButtonIsPressed());
        if (!repeat.Step(pressed, held)) return;
        var direction = actions.Dpad.IsPressed ? actions.Dpad.Value : vector.Value;
        if (context != null) Tell(operation, Straight(direction));
        else Selectable.Select(direction);
    }

    /// <summary>Limits a direction to its main axis, because players rarely push the stick exactly straight.</summary>
    static Vector2 Straight(Vector2 way) => (MathF.Abs(way.X) - MathF.Abs(way.Y)) switch
    {
        > 0 => way with { Y = 0 },
        < 0 => way with { X = 0 },
        _ => way,
    };

    static bool Answers(string operation) => context == null || Messages.HasMethod(context.GetType(), operation);

    static void Tell(string operation, object argument = null)
    {
        if (context.Exists()) Messages.Call(context, operation, argument);
    }

    static void TellFocus(string operation, string note)
    {
        if (!enabled || context == null || !Answers(operation)) return;
        Tell(operation);
        Note(note);
    }

    static void Note(string what) => DebugManager.Log(() => what + DebugContext(), DebugMask.Input);
}
