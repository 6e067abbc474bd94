namespace Clv;

/// <summary>Who has the gamepad: the last one that asked for it, or else what can be selected in the scene.
/// Whoever has it offers any of the operations OnGamepadPause, Action, Cancel, Select, Scroll, Cycle, Focus, Defocus, Enable and Disable.</summary>
public static partial class Gamepad
{
    public static bool locked;
    public static object context;
    public static List<object> stack = [];
    public static GamepadActions actions = new();
    public static bool enabled { get; private set; }

    /// <summary>Whoever has just shortened a card may press once more, and means nothing in the place behind it.</summary>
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

    /// <summary>The left stick selects only for whoever asked for the gamepad; otherwise it walks.</summary>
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

    /// <summary>There is something new to choose from. Nobody runs through it because he still walks.</summary>
    public static void StopRepeats()
    {
        selectRepeat.Spend();
        scrollRepeat.Spend();
        cycleRepeat.Spend();
    }

    /// <summary>Whether this one has the gamepad now.</summary>
    public static bool Live(object obj) => enabled && !locked && context == obj;

    public static string DebugContext() => context?.ToString() ?? "Selectables";

    /// <summary>Each step looks anew who has the gamepad: the one before may have passed it on.</summary>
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
        // Where no window asks for them the left stick and its keys walk.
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
        // Keys choose in menus also where no gamepad is connected. Elsewhere they walk.
        if (context != null) (pressed, held) = (pressed || vector.AnyButtonWasPressed(), held || vector.AnyButtonIsPressed());
        if (!repeat.Step(pressed, held)) return;
        var direction = actions.Dpad.IsPressed ? actions.Dpad.Value : vector.Value;
        if (context != null) Tell(operation, Straight(direction));
        else Selectable.Select(direction);
    }

    /// <summary>No thumb pushes quite straight. Menus and papers hear the way that is meant.</summary>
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
