/*
 * Turns a stick, the directional pad or two buttons into a direction with pressed, held and
 * released states. The constructor fixes where the direction comes from, and AddButtonAxes can lay
 * four buttons over a stick or the directional pad. Value then adds both parts, while the state
 * properties accept either one. Nothing is stored between frames: changes come from the gamepad's
 * previous and current stick values, or from the buttons' own states.
 */
namespace Clv;

/// <summary>A direction from two buttons, or from a stick or the directional pad, to which four buttons can be added.</summary>
public class NewInputVector
{
    public enum VectorSource { LeftStick, RightStick, Dpad, TwoButtons }
    public enum InputState { WasPressed, IsPressed, WasReleased }

    /// <summary>Deflection at which a stick counts as just pressed or released.</summary>
    const float PressPoint = 0.5f;

    /// <summary>
    /// TwoButtons needs the constructor that takes buttons, since Value and the state properties
    /// then read them without a null check.
    /// </summary>
    public VectorSource source;
    /// <summary>Deflection at which a stick counts as held.</summary>
    public float StateThreshold = 0.5f;
    /// <summary>
    /// Guards the four buttons: until AddButtonAxes sets it, they are not read as a layer, and the
    /// up and down buttons are null.
    /// </summary>
    bool quadButtonLayer;
    NewInputButton leftButton, rightButton, upButton, downButton;
    static readonly GamepadButton[] DpadButtons = [GamepadButton.Up, GamepadButton.Down, GamepadButton.Left, GamepadButton.Right];

    public NewInputVector(VectorSource source) => this.source = source;

    public NewInputVector(NewInputButton leftButton, NewInputButton rightButton)
    {
        source = VectorSource.TwoButtons;
        this.leftButton = leftButton;
        this.rightButton = rightButton;
    }

    public void AddButtonAxes(NewInputButton leftButton, NewInputButton rightButton, NewInputButton upButton, NewInputButton downButton)
    {
        (this.leftButton, this.rightButton, this.upButton, this.downButton) = (leftButton, rightButton, upButton, downButton);
        quadButtonLayer = true;
    }

    /// <summary>
    /// With two buttons, left wins if both are held. Otherwise the added buttons and the analog
    /// part are summed, so a half-tilted stick and a held button reach full length together.
    /// </summary>
    public Vector2 Value => source switch
    {
        VectorSource.TwoButtons => new Vector2(leftButton.IsPressed ? -1 : rightButton.IsPressed ? 1 : 0, 0),
        VectorSource.LeftStick or VectorSource.RightStick or VectorSource.Dpad => ClampSum(ButtonAxes(), Analog),
        _ => throw new ArgumentException($"can't read vector source {source}"),
    };

    public Vector3 Vector => new(Value, 0);

    // An action with two buttons also works without a gamepad, by keys. Keys that replace a stick or the directional pad only count if there is a gamepad.
    public bool WasPressed => source == VectorSource.TwoButtons ? leftButton.WasPressed || rightButton.WasPressed : HasGamepad && (HasCrossedPressPoint(true) || AnyButtonWasPressed());
    /// <summary>
    /// Compares the larger axis, not the length: a stick at (0.4, 0.4) is about 0.57 long but stays
    /// below a threshold of 0.5.
    /// </summary>
    public bool IsPressed => source == VectorSource.TwoButtons ? leftButton.IsPressed || rightButton.IsPressed : HasGamepad && (GetLargestComponent(Analog) >= StateThreshold || AnyButtonIsPressed());
    public bool WasReleased => source == VectorSource.TwoButtons ? leftButton.WasReleased || rightButton.WasReleased : HasGamepad && (HasCrossedPressPoint(false) || AnyButtonWasReleased());
    static bool HasGamepad => GamepadActions.Pad != null;

    public bool AnyButtonWasPressed() => quadButtonLayer && (leftButton.WasPressed || rightButton.WasPressed || upButton.WasPressed || downButton.WasPressed);
    public bool AnyButtonIsPressed() => quadButtonLayer && (leftButton.IsPressed || rightButton.IsPressed || upButton.IsPressed || downButton.IsPressed);
    public bool AnyButtonWasReleased() => quadButtonLayer && (leftButton.WasReleased || rightButton.WasReleased || upButton.WasReleased || downButton.WasReleased);

    /// <summary>
    /// Opposite buttons don't cancel out here: left wins over right, and down over up.
    /// </summary>
    public Vector2 ButtonAxes() => !quadButtonLayer ? default : new Vector2(
        leftButton.IsPressed ? -1 : rightButton.IsPressed ? 1 : 0,
        downButton.IsPressed ? -1 : upButton.IsPressed ? 1 : 0);

    public static Vector2 LeftStickValue() => GamepadActions.Pad?.LeftStick ?? default;
    public static Vector2 RightStickValue() => GamepadActions.Pad?.RightStick ?? default;

    /// <summary>
    /// Opposite directions cancel out, so left and right together give 0. Diagonals such as (1, 1)
    /// are longer than 1 until ClampSum shortens them.
    /// </summary>
    public static Vector2 DpadValue()
    {
        if (GamepadActions.Pad is not { } gamepad) return default;
        return new Vector2(
            (gamepad[GamepadButton.Right].IsHeld ? 1 : 0) - (gamepad[GamepadButton.Left].IsHeld ? 1 : 0),
            (gamepad[GamepadButton.Up].IsHeld ? 1 : 0) - (gamepad[GamepadButton.Down].IsHeld ? 1 : 0));
    }

    /// <summary>Adds two directions and limits the length to 1.</summary>
    public static Vector2 ClampSum(Vector2 a, Vector2 b)
    {
        var sum = a + b;
        // (1, 0) and (0, 1) add up to (1, 1), which becomes about (0.71, 0.71). A shorter sum such
        // as (0.7, 0) keeps its length, so slight tilts remain slight.
        return sum.LengthSquared() > 1 ? sum.Normalized() : sum;
    }

    Vector2 Analog => source switch
    {
        VectorSource.LeftStick => LeftStickValue(),
        VectorSource.RightStick => RightStickValue(),
        _ => DpadValue(),
    };

    static float GetLargestComponent(Vector2 v) => MathF.Max(MathF.Abs(v.X), MathF.Abs(v.Y));

    /// <summary>Whether one of the four directions was pressed in this frame, or released if <paramref name="down"/> is false.</summary>
    bool HasCrossedPressPoint(bool down)
    {
        // Callers must check HasGamepad first, because the gamepad is used without a null check.
        var gamepad = GamepadActions.Pad;
        if (source == VectorSource.Dpad)
        {
            foreach (var button in DpadButtons)
                if (down ? gamepad[button].WentDown : gamepad[button].WentUp) return true;
            return false;
        }
        var (before, current) = source == VectorSource.LeftStick ? (gamepad.LeftStickBefore, gamepad.LeftStick) : (gamepad.RightStickBefore, gamepad.RightStick);
        // A release is a press with time reversed: going from 0.6 to 0.3 is tested as 0.3 to 0.6.
        if (!down) (before, current) = (current, before);
        // Each direction is tested separately, with the sign flipped for left and down: -0.3 to
        // -0.6 is tested as 0.3 to 0.6. Rolling a held stick from right to up therefore counts as
        // a new press when Y reaches the press point.
        return Crosses(before.X, current.X) || Crosses(-before.X, -current.X) || Crosses(before.Y, current.Y) || Crosses(-before.Y, -current.Y);

        // Exactly 0.5 counts as past the point, so a stick resting there doesn't trigger again.
        static bool Crosses(float from, float to) => from < PressPoint && to >= PressPoint;
    }
}
