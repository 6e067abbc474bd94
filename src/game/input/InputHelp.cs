/*
 * Answers questions about the mouse, keyboard and gamepad from Devices and keeps no state of its
 * own. A missing mouse or gamepad reads as zero or false, so callers can poll without checking for
 * it first. GetAxis maps axis names to the gamepad's left stick or the mouse. Vibrate and
 * SetLightColor write to the gamepad, and do nothing if there is none.
 */
namespace Clv;

/// <summary>Direct access to the devices.</summary>
public static class InputHelp
{
    public static GamepadState CurrentGamepad => Devices.Gamepad;
    public static Vector3 mousePosition => Devices.Mouse.IsPresent ? new Vector3(Devices.Mouse.Position, 0) : default;
    public static bool mousePresent => Devices.Mouse.IsPresent;
    public static bool gamepadPresent => Devices.Gamepad != null;
    public static bool keyboardPresent => true;
    public static int gamepadCount => Devices.Gamepad != null ? 1 : 0;
    public static Vector2 mouseScrollDelta => Devices.Mouse.IsPresent ? Devices.Mouse.Scroll : default;
    /// <summary>
    /// Unlike GetKey, this is not silenced here while the player enters text.
    /// </summary>
    public static bool anyKey => Devices.IsAnyKeyHeld;
    public static bool anyKeyDown => Devices.WasAnyKeyPressed;

    /// <summary>
    /// The presence check comes first, so the button is not read without a mouse.
    /// </summary>
    public static bool GetMouseButton(int i) => Devices.Mouse.IsPresent && GetButton(i).IsHeld;
    public static bool GetMouseButtonDown(int i) => Devices.Mouse.IsPresent && GetButton(i).WentDown;
    public static bool GetMouseButtonUp(int i) => Devices.Mouse.IsPresent && GetButton(i).WentUp;
    // While the player enters text, keys don't trigger anything else.
    public static bool GetKey(Key key) => !Devices.IsTextInputActive && Devices.GetKey(key).IsHeld;
    public static bool GetKeyDown(Key key) => !Devices.IsTextInputActive && Devices.GetKey(key).WentDown;
    public static bool GetKeyUp(Key key) => !Devices.IsTextInputActive && Devices.GetKey(key).WentUp;

    static ButtonState GetButton(int i) => i switch { 1 => Devices.Mouse.Middle, 2 => Devices.Mouse.Right, _ => Devices.Mouse.Left };

    /// <summary>
    /// Names must match exactly, including case; others throw. "Horizontal" and "Vertical" read
    /// only the stick, so keys don't move them.
    /// </summary>
    public static float GetAxis(string axisName) => axisName switch
    {
        "Horizontal" => Devices.Gamepad?.LeftStick.X ?? 0,
        "Vertical" => Devices.Gamepad?.LeftStick.Y ?? 0,
        "Mouse X" => Devices.Mouse.IsPresent ? Devices.Mouse.Delta.X : 0,
        "Mouse Y" => Devices.Mouse.IsPresent ? Devices.Mouse.Delta.Y : 0,
        "Mouse ScrollWheel" => mouseScrollDelta.Y,
        _ => throw new ArgumentException($"GetAxis isn't defined for axis {axisName}"),
    };

    /// <summary>
    /// Vibrate(0.5f) sets the low motor to 0.5 and the high motor to 0.
    /// </summary>
    public static void Vibrate(float single) => Vibrate(single, 0);

    public static void Vibrate(float left, float right)
    {
        if (Devices.Gamepad == null) return;
        Devices.Gamepad.LowMotor = left;
        Devices.Gamepad.HighMotor = right;
    }

    public static void SetLightColor(float r, float g, float b)
    {
        if (Devices.Gamepad != null) Devices.Gamepad.Light = new Colour(r, g, b);
    }
}
