namespace Clv;

/// <summary>Direct access to the devices, for code that needs individual keys or buttons.</summary>
public static class InputHelp
{
    public static GamepadState CurrentGamepad => Devices.Gamepad;
    public static Vector3 mousePosition => Devices.Mouse.present ? new Vector3(Devices.Mouse.position, 0) : default;
    public static bool mousePresent => Devices.Mouse.present;
    public static bool gamepadPresent => Devices.Gamepad != null;
    public static bool keyboardPresent => true;
    public static int gamepadCount => Devices.Gamepad != null ? 1 : 0;
    public static Vector2 mouseScrollDelta => Devices.Mouse.present ? Devices.Mouse.scroll : default;
    public static bool anyKey => Devices.AnyKeyHeld;
    public static bool anyKeyDown => Devices.AnyKeyDown;

    public static bool GetMouseButton(int i) => Devices.Mouse.present && Button(i).Held;
    public static bool GetMouseButtonDown(int i) => Devices.Mouse.present && Button(i).WentDown;
    public static bool GetMouseButtonUp(int i) => Devices.Mouse.present && Button(i).WentUp;
    // While the player enters text, keys don't trigger anything else.
    public static bool GetKey(Key key) => !Devices.IsTextInputActive && Devices.Keyboard(key).Held;
    public static bool GetKeyDown(Key key) => !Devices.IsTextInputActive && Devices.Keyboard(key).WentDown;
    public static bool GetKeyUp(Key key) => !Devices.IsTextInputActive && Devices.Keyboard(key).WentUp;

    static ButtonState Button(int i) => i switch { 1 => Devices.Mouse.middle, 2 => Devices.Mouse.right, _ => Devices.Mouse.left };

    public static float GetAxis(string axisName) => axisName switch
    {
        "Horizontal" => Devices.Gamepad?.leftStick.X ?? 0,
        "Vertical" => Devices.Gamepad?.leftStick.Y ?? 0,
        "Mouse X" => Devices.Mouse.present ? Devices.Mouse.delta.X : 0,
        "Mouse Y" => Devices.Mouse.present ? Devices.Mouse.delta.Y : 0,
        "Mouse ScrollWheel" => mouseScrollDelta.Y,
        _ => throw new ArgumentException($"GetAxis isn't defined for axis {axisName}"),
    };

    public static void Vibrate(float single) => Vibrate(single, 0);

    public static void Vibrate(float left, float right)
    {
        if (Devices.Gamepad == null) return;
        Devices.Gamepad.lowMotor = left;
        Devices.Gamepad.highMotor = right;
    }

    public static void SetLightColor(float r, float g, float b)
    {
        if (Devices.Gamepad != null) Devices.Gamepad.light = new Colour(r, g, b);
    }
}
