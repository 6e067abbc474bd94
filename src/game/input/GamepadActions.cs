/*
 * Maps the gamepad's buttons and sticks to actions that other code polls. The constructor creates
 * them in AssignInputs and then, if the settings ask for it, attaches keys to the buttons through
 * BindKeys. Vectors get no keys themselves but read the buttons they were given, so a key on
 * MoveLeft drives both Move and Select. The static list of bound keys is shared by all instances
 * and starts anew with each AssignInputs.
 */
namespace Clv;

/// <summary>Actions of the gamepad. The player can choose to use some of them with keys as well.</summary>
public class GamepadActions
{
    public readonly record struct KeyBinding(NewInputButton button, Key key);

    public static List<KeyBinding> boundGamepadKeys = [];
    /// <summary>The connected gamepad. Null without one, or if gamepads are disabled in the settings.</summary>
    internal static GamepadState Pad => GameSettings.Exists && !GameSettings.main.enableGamepad ? null : Devices.Gamepad;

    public NewInputButton Action, Cancel, Pause, Special, Ziruvodo;
    public NewInputButton DpadLeft, DpadRight, DpadDown, DpadUp;
    public NewInputVector Dpad;
    public NewInputButton MoveLeft, MoveRight, MoveDown, MoveUp;
    public NewInputVector Move;
    public NewInputButton LookLeft, LookRight, LookDown, LookUp;
    public NewInputVector Look;
    public NewInputButton Prev, Next;
    public NewInputVector Cycle, Select, Scroll;
    public NewInputButton DebugBookmarkWindow, DebugHelperWindow;
    public NewInputButton BumperLeft, BumperRight, TriggerLeft, TriggerRight;

    public GamepadActions()
    {
        AssignInputs();
        AddKeyboardBindings();
    }

    /// <summary>Creates all actions, without key bindings.</summary>
    public void AssignInputs()
    {
        // The new buttons have no keys yet. Old entries would make AnyKeysBound report keys that
        // these actions do not use.
        boundGamepadKeys.Clear();
        Action = new(GamepadButton.South);
        Cancel = new(GamepadButton.East);
        Pause = new(GamepadButton.Start, GamepadButton.Select);
        Special = new(GamepadButton.West);
        Ziruvodo = new(GamepadButton.North);
        DpadLeft = new(GamepadButton.Left);
        DpadRight = new(GamepadButton.Right);
        DpadDown = new(GamepadButton.Down);
        DpadUp = new(GamepadButton.Up);
        Dpad = new(NewInputVector.VectorSource.Dpad);

        // These have no gamepad button. They exist so that keys can drive the same vectors as the
        // stick.
        MoveLeft = new();
        MoveRight = new();
        MoveDown = new();
        MoveUp = new();
        Move = new(NewInputVector.VectorSource.LeftStick);
        // Keep whether the left stick selects or moves the character.
        Select = new(NewInputVector.VectorSource.LeftStick) { StateThreshold = Select?.StateThreshold ?? 0.5f };
        // The order is left, right, up, down, unlike in the fields. All four have the same type,
        // so a swap would still compile but mix up the directions.
        Move.AddButtonAxes(MoveLeft, MoveRight, MoveUp, MoveDown);
        Select.AddButtonAxes(MoveLeft, MoveRight, MoveUp, MoveDown);

        LookLeft = new();
        LookRight = new();
        LookDown = new();
        LookUp = new();
        Look = new(NewInputVector.VectorSource.RightStick);
        Scroll = new(NewInputVector.VectorSource.RightStick);
        Look.AddButtonAxes(LookLeft, LookRight, LookUp, LookDown);
        Scroll.AddButtonAxes(LookLeft, LookRight, LookUp, LookDown);

        // A shoulder button or trigger feeds two actions: LeftShoulder, for example, presses both
        // Prev, and so Cycle, and BumperLeft.
        Prev = new(GamepadButton.LeftShoulder, GamepadButton.LeftTrigger);
        Next = new(GamepadButton.RightShoulder, GamepadButton.RightTrigger);
        Cycle = new(Prev, Next);

        DebugBookmarkWindow = new(GamepadButton.LeftStick);
        DebugHelperWindow = new(GamepadButton.RightStick);
        BumperLeft = new(GamepadButton.LeftShoulder);
        BumperRight = new(GamepadButton.RightShoulder);
        TriggerLeft = new(GamepadButton.LeftTrigger);
        TriggerRight = new(GamepadButton.RightTrigger);
    }

    /// <summary>
    /// Adds to the existing bindings, so a second call without AssignInputs in between records each
    /// key twice.
    /// </summary>
    public void AddKeyboardBindings()
    {
        if (GameSettings.Exists && GameSettings.main.keyboardAsGamepad) BindKeys();
    }

    /// <summary>Keys are identified by their position, which is the same for all keyboard layouts.</summary>
    public void BindKeys()
    {
        Log.Info("Binding keyboard");
        BindKey(Action, Key.Enter);
        BindKey(Cancel, Key.Backspace);
        BindKey(MoveLeft, Key.Left);
        BindKey(MoveRight, Key.Right);
        BindKey(MoveUp, Key.Up);
        BindKey(MoveDown, Key.Down);
        BindKey(Prev, Key.Q);
        BindKey(Next, Key.E);
        BindKey(MoveLeft, Key.A);
        BindKey(MoveRight, Key.D);
        BindKey(MoveUp, Key.W);
        BindKey(MoveDown, Key.S);
        BindKey(Prev, Key.LeftBracket);
        BindKey(Next, Key.RightBracket);
        BindKey(Next, Key.Tab);
        BindKey(LookUp, Key.PageUp);
        BindKey(LookDown, Key.PageDown);
    }

    /// <summary>
    /// Replaces every action object, so a button or vector fetched earlier is no longer the one in
    /// these fields. Only the threshold of Select carries over.
    /// </summary>
    public void RemoveKeyboardBindings() => AssignInputs();

    public void BindKey(NewInputButton action, Key key)
    {
        action.AddKeyBinding(key);
        boundGamepadKeys.Add(new KeyBinding(action, key));
    }

    /// <summary>
    /// One match is enough, whichever action it belongs to. An empty array gives false.
    /// </summary>
    public bool AnyKeysBound(Key[] keys) => boundGamepadKeys.Exists(b => keys.Contains(b.key));

    public bool AnyInputThisFrame() => Move.Value != default || Look.Value != default || Dpad.Value != default || Cycle.Value != default
        || Action.WasPressed || Cancel.WasPressed || Special.WasPressed || Ziruvodo.WasPressed || Pause.WasPressed;

    /// <summary>
    /// Unlike AnyInputThisFrame, this leaves out Move and Look and counts buttons for as long as
    /// they are held. With keys bound, holding A makes only AnyInputThisFrame true, while holding
    /// Enter keeps this one true after the frame of the press.
    /// </summary>
    public bool AnyButtonPressed() => Dpad.Value != default || Cycle.Value != default
        || Action.IsPressed || Cancel.IsPressed || Special.IsPressed || Ziruvodo.IsPressed || Pause.IsPressed;
}
