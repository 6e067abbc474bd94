namespace Clv;

/// <summary>One direction, from a stick, the cross or buttons.</summary>
public class NewInputVector
{
    public enum VectorSource { LeftStick, RightStick, Dpad, TwoButtons }
    public enum InputState { WasPressed, IsPressed, WasReleased }

    public VectorSource source;
    public float StateThreshold = 0.5f;

    public NewInputVector(VectorSource source) => this.source = source;
    public NewInputVector(NewInputButton left, NewInputButton right) => source = VectorSource.TwoButtons;

    public Vector2 Value => default;
    public Vector3 Vector => new(Value, 0);
    public bool WasPressed => false;
    public bool IsPressed => false;
    public bool WasReleased => false;
}
