namespace Clv;

/// <summary>Decides which device is in use, and gives or takes the input of all of them.</summary>
[Order(-70)]
public class InputManager : VexelBehavior
{
    public enum Device { Unknown, Mouse, Gamepad, Touchscreen }

    public static InputManager main;
    public static Device device;
    public static Vector2 baseFakeCursorHotspot = new(-14, -24);
    /// <summary>Developers see each click as a ping.</summary>
    public static bool showTap;

    public bool locked;
    public bool escaped;
    /// <summary>Seconds since the last input.</summary>
    public float idle;
    public bool fakeCursor;
    public bool fakeCursorPressed;
    public Vector2 fakeCursorPosition = new(0.5f);
    public InputGlobal inputGlobal;
    public Texture cursorHover, cursorClick;
    public Vector2 fakeCursorHotspot = new(-14, -24);

    public static void Lock() { }
    public static void Release() { }
    public static void Escape() { }
    public static void Return() { }
    public bool AnyButtonPressed() => false;
    public void LoadCursorImages() { }
    public void OnResolutionChanged() => LoadCursorImages();
}
