/*
 * Polls the bound buttons and keys and reports a state as soon as one of them has it. Without a
 * gamepad, only keys count.
 */
namespace Clv;

/// <summary>An input that any number of gamepad buttons and keys can trigger.</summary>
public class NewInputButton(params GamepadButton[] gamepadBindings)
{
    public GamepadButton[] gamepadBindings = gamepadBindings;
    public Key[] keyBindings = [];

    /// <summary>
    /// This can be true while another binding is already held.
    /// </summary>
    public bool WasPressed => Any(static b => b.WentDown);
    public bool IsPressed => Any(static b => b.IsHeld);
    public bool WasReleased => Any(static b => b.WentUp);
    public float Value => IsPressed ? 1 : 0;

    bool Any(Predicate<ButtonState> state)
    {
        if (GamepadActions.Pad is { } gamepad)
            foreach (var button in gamepadBindings)
                if (state(gamepad[button])) return true;
        foreach (var key in keyBindings)
            if (state(Devices.GetKey(key))) return true;
        return false;
    }

    public void AddKeyBinding(Key key) => keyBindings = [.. keyBindings, key];

    /// <summary>
    /// Only the first match goes: a key that was added twice stays bound once. An unbound key
    /// changes nothing.
    /// </summary>
    public void UnbindKey(Key key)
    {
        int index = Array.IndexOf(keyBindings, key);
        if (index >= 0) keyBindings = [.. keyBindings[..index], .. keyBindings[(index + 1)..]];
    }
}
