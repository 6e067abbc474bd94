namespace Clv;

// Debug commands on keyboard, touchscreen and gamepad.
public partial class DebugManager
{
    /// <summary>Seconds after which three held fingers show the debug bar.</summary>
    const float TouchHoldDuration = 0.5f;
    /// <summary>Value of <see cref="debugBarTouchTime"/> once a hold has toggled the debug bar, so that it does not toggle the bar again.</summary>
    const float UsedTouchHoldDuration = 2;

    static readonly (Key key, Action command)[] releasedKeys =
    [
        (Key.F1, DebugCommands.ToggleDebugBar),
        (Key.Backslash, DebugCommands.ToggleInfo),
        (Key.U, DebugCommands.ToggleScreen),
        (Key.I, DebugCommands.ToggleActors),
        (Key.F, DebugCommands.ToggleFastForward),
        (Key.S, DebugCommands.ToggleSloMo),
        (Key.M, DebugCommands.ToggleMute),
        (Key.T, DebugCommands.ToggleTapEffect),
        (Key.F5, DebugCommands.ReloadScene),
        (Key.F6, () => GameStateManager.bookmark?.LoadBookmark()),
        (Key.F10, () => Wrongler.Toggle()),
    ];

    static readonly (Key key, Action command)[] pressedKeys =
    [
        (Key.D0, DebugCommands.ResetTextSize),
        (Key.Minus, DebugCommands.DecreaseTextSize),
        (Key.Equals, DebugCommands.IncreaseTextSize),
        (Key.PageUp, () => DebugCommands.ScreenshotScale *= 2),
        (Key.PageDown, () => DebugCommands.ScreenshotScale /= 2),
        (Key.Up, () => DebugCommands.ScreenshotScale += InputHelp.GetKey(Key.LeftControl) ? 1 : 0),
        (Key.Down, () => DebugCommands.ScreenshotScale -= InputHelp.GetKey(Key.LeftControl) ? 1 : 0),
    ];

    readonly List<DebugKey> assignedKeys = [], assignedLateKeys = [];
    bool ffwdToggled, slowToggled;
    float debugBarTouchTime;

    static void UpdateKeys()
    {
        foreach (var (key, command) in releasedKeys)
            if (InputHelp.GetKeyUp(key)) command();
        foreach (var (key, command) in pressedKeys)
            if (InputHelp.GetKeyDown(key)) command();
    }

    /// <summary>Three fingers that are held for <see cref="TouchHoldDuration"/> seconds show the debug bar. A visible bar is hidden as soon as three fingers touch the screen. Each hold toggles the bar once.</summary>
    void UpdateTouches()
    {
        debugBarTouchTime = Touches.enabled && Touches.touchCount == 3 ? debugBarTouchTime + Clock.Delta : 0;
        if (debugBarTouchTime >= UsedTouchHoldDuration || debugBarTouchTime <= (DebugBar.visible ? 0 : TouchHoldDuration)) return;
        DebugCommands.ToggleDebugBar();
        debugBarTouchTime = UsedTouchHoldDuration;
    }

    void UpdateGamepad()
    {
        var pad = Gamepad.actions;
        if (pad.Ziruvodo.WasPressed && DialogManager.main is { dialogRunning: true }) DebugCommands.ToggleSkip();
        RunWhenBothPressed(pad.BumperLeft, pad.BumperRight, ref ffwdToggled, DebugCommands.ToggleFastForward);
        RunWhenBothPressed(pad.TriggerLeft, pad.TriggerRight, ref slowToggled, DebugCommands.ToggleSloMo);
    }

    /// <summary>Runs the command when both buttons are held, and not again before one of them is released.</summary>
    static void RunWhenBothPressed(NewInputButton left, NewInputButton right, ref bool toggled, Action command)
    {
        bool areBothHeld = left.IsPressed && right.IsPressed;
        if (areBothHeld && !toggled) command();
        toggled = areBothHeld;
    }

    // ---- key combinations

    public static void AddKey(Key key, Action action) => AddKey([key], action);
    public static void AddKey(List<Key> keys, Action action) => Assign(main.OrNull()?.assignedKeys, keys, action);
    /// <summary>Like <see cref="AddKey(Key, Action)"/>, but checked in LateUpdate, after all components have been updated.</summary>
    public static void AddKeyLateUpdate(Key key, Action action) => AddKeyLateUpdate([key], action);
    public static void AddKeyLateUpdate(List<Key> keys, Action action) => Assign(main.OrNull()?.assignedLateKeys, keys, action);

    static void Assign(List<DebugKey> assigned, List<Key> keys, Action action)
    {
        if (assigned == null) return;
        if (main.assignedKeys.Concat(main.assignedLateKeys).Any(k => k.keys.SequenceEqual(keys)))
            throw new InvalidOperationException("Duplicate key code registration for: " + string.Join(", ", keys));
        assigned.Add(new DebugKey { keys = keys, action = action });
    }

    static void TestKeys(List<DebugKey> assigned)
    {
        // The count is read first, so that combinations which an action adds are checked from the next frame on.
        for (int i = 0, count = assigned.Count; i < count; i++) assigned[i].RunIfPressed();
    }
}
