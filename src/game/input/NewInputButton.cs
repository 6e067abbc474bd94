namespace Clv;

/// <summary>One thing that can be pressed, on whatever buttons and keys it lies.</summary>
public class NewInputButton(params PadButton[] gamepadBindings)
{
    public PadButton[] gamepadBindings = gamepadBindings;
    public Key[] keyBindings = [];

    public bool WasPressed => false;
    public bool IsPressed => false;
    public bool WasReleased => false;
    public float Value => IsPressed ? 1 : 0;

    public void AddKeyBinding(Key key) => keyBindings = [.. keyBindings, key];
    public void UnbindKey(Key key) { }
}
