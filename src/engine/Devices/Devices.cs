using System.Numerics;

namespace Engine;

/// <summary>A button of any device: whether it is held, and whether that changed in this frame.</summary>
public sealed class ButtonState
{
    bool down, up;
    public bool IsHeld { get; private set; }
    public bool WentDown => down;
    public bool WentUp => up;
    /// <summary>How far the button is pressed, 0 to 1. Only the triggers of gamepads have values in between.</summary>
    public float Value { get; private set; }

    public void Set(bool isHeld) => Set(isHeld ? 1 : 0, isHeld);
    public void Set(float value, bool isHeld)
    {
        Value = value;
        if (isHeld == IsHeld) return;
        IsHeld = isHeld;
        if (isHeld) down = true;
        else up = true;
    }
    internal void EndFrame() => down = up = false;
    internal void Release() => Set(false);
    /// <summary>Removes a press of this frame. Its release is not reported, either.</summary>
    internal void IgnorePress()
    {
        // If the button is still held, it has been released from an earlier press.
        if (!IsHeld) up = false;
        IsHeld = down = false;
        Value = 0;
    }
}

public enum TouchPhase { Began, Moved, Resting, Ended, Cancelled }

public sealed class TouchPoint
{
    public long Id;
    public TouchPhase Phase;
    public Vector2 Position, Start, Delta;
    public double StartTime;
    /// <summary>Whether the finger was lifted in the frame in which it touched the screen. The touch then ends one frame later, so that no component misses it.</summary>
    internal bool endsNextFrame;
    public bool IsDown => Phase is not (TouchPhase.Ended or TouchPhase.Cancelled);
}

public sealed class MouseState
{
    public bool IsPresent = true;
    /// <summary>Whether the pointer is outside the window.</summary>
    public bool IsOutside;
    /// <summary>Pixels from the lower left corner.</summary>
    public Vector2 Position;
    public Vector2 Delta;
    /// <summary>Steps of the wheel in this frame.</summary>
    public Vector2 Scroll;
    public readonly ButtonState Left = new(), Middle = new(), Right = new();
}

public sealed class PenState
{
    public bool IsInRange;
    public Vector2 Position, Delta;
    public readonly ButtonState Tip = new();
}

public enum GamepadButton
{
    South, East, West, North, Start, Select, LeftShoulder, RightShoulder, LeftTrigger, RightTrigger,
    LeftStick, RightStick, Up, Down, Left, Right,
}

public sealed class GamepadState
{
    public string Name = "Gamepad";
    public Vector2 LeftStick, RightStick;
    /// <summary>Position in the previous frame.</summary>
    public Vector2 LeftStickBefore { get; private set; }
    public Vector2 RightStickBefore { get; private set; }
    public readonly ButtonState[] Buttons = Enumerable.Range(0, 16).Select(_ => new ButtonState()).ToArray();
    public ButtonState this[GamepadButton button] => Buttons[(int)button];
    /// <summary>Strength of the slow and the fast rumble motor, 0 to 1. The window passes it on to the device.</summary>
    public float LowMotor, HighMotor;
    public Colour Light = Colour.Clear;

    internal void EndFrame()
    {
        LeftStickBefore = LeftStick;
        RightStickBefore = RightStick;
        foreach (var button in Buttons) button.EndFrame();
    }
}

public sealed class DisplayState
{
    public int Width = 1280, Height = 720;
    /// <summary>0 if unknown. The window never sets it, because systems only report a scale.</summary>
    public float DotsPerInch;
    public bool IsFullScreen;
    public bool UsesVSync = true;
    public int FrameRate = 60;
    public bool HasBattery;
    public bool IsFocused = true;
    /// <summary>Name of the GPU or the software renderer, and version of OpenGL; empty without a renderer.</summary>
    public string Graphics = "", GraphicsVersion = "";
    public List<(int width, int height)> Resolutions = [(1280, 720), (1920, 1080)];
    /// <summary>The area that nothing covers, in pixels.</summary>
    public Rect SafeArea => new(0, 0, Width, Height);
    /// <summary>The system's language, such as "en-GB".</summary>
    public string Language = System.Globalization.CultureInfo.CurrentUICulture.Name;
    /// <summary>Requests a size, and whether to use full screen. With the current size, only the mode changes. The window then updates this state.</summary>
    public Action<int, int, bool> Request = (_, _, _) => { };
    /// <summary>Renders what these cameras see now into a small image of the given size: four bytes per pixel, the lowest row first. Returns null without a renderer.</summary>
    public Func<IReadOnlyList<Camera>, int, int, byte[]> Thumbnail = (_, _, _) => null;
    /// <summary>Raised after the size has changed, also when the player resizes the window.</summary>
    public event Action Resized;

    public void Resize(int width, int height)
    {
        // A minimised window reports no size, so the last size is kept.
        if (width <= 0 || height <= 0 || width == Width && height == Height) return;
        Width = width;
        Height = height;
        Resized?.Invoke();
    }
}

public sealed class CursorState
{
    public bool IsVisible = true;
    public bool Locked;
    /// <summary>Position to which the window moves the pointer; null for none.</summary>
    public Vector2? Warp;
}

/// <summary>The state of all input devices and of the display. The window, or a test, writes the input before each frame.</summary>
public static class Devices
{
    public static readonly MouseState Mouse = new();
    /// <summary>Replaces the mouse while the game itself moves the pointer; null otherwise.</summary>
    public static MouseState ScriptedMouse;
    public static readonly PenState Pen = new();
    public static readonly List<TouchPoint> Touches = [];
    public static readonly DisplayState Display = new();
    public static readonly CursorState Cursor = new();
    /// <summary>The gamepad in use, or null.</summary>
    public static GamepadState Gamepad;
    public static Func<string> ReadClipboard = () => clipboard;
    public static Action<string> WriteClipboard = text => clipboard = text;
    static string clipboard = "";

    /// <summary>Whether the player is typing a text. Then the window also reports the typed characters.</summary>
    public static bool IsTextInputActive;
    /// <summary>Characters typed since the last frame, according to the keyboard layout.</summary>
    public static string TypedText = "";

    static readonly Dictionary<Key, ButtonState> keys = [];

    public static ButtonState GetKey(Key key) => keys.TryGetValue(key, out var state) ? state : keys[key] = new ButtonState();
    public static bool IsAnyKeyHeld => keys.Values.Any(k => k.IsHeld);
    public static bool WasAnyKeyPressed
    {
        get
        {
            foreach (var key in keys.Values)
                if (key.WentDown) return true;
            return false;
        }
    }

    // ---- touch input

    public static void TouchDown(long id, Vector2 pixel) =>
        Touches.Add(new TouchPoint { Id = id, Phase = TouchPhase.Began, Position = pixel, Start = pixel, StartTime = Clock.RealTime });

    public static void TouchMove(long id, Vector2 pixel)
    {
        if (Touches.Find(t => t.Id == id && t.IsDown) is not { } touch) return;
        touch.Delta += pixel - touch.Position;
        touch.Position = pixel;
        if (touch.Phase != TouchPhase.Began) touch.Phase = TouchPhase.Moved;
    }

    public static void TouchUp(long id, bool cancelled = false)
    {
        if (Touches.Find(t => t.Id == id && t.IsDown) is not { } touch) return;
        if (cancelled) touch.Phase = TouchPhase.Cancelled;
        else if (touch.Phase == TouchPhase.Began) touch.endsNextFrame = true;
        else touch.Phase = TouchPhase.Ended;
    }

    /// <summary>Releases all buttons and cancels all touches, for example when the window loses its focus.</summary>
    public static void ReleaseAll()
    {
        foreach (var key in keys.Values) key.Release();
        foreach (var button in (ButtonState[])[Mouse.Left, Mouse.Middle, Mouse.Right, Pen.Tip]) button.Release();
        if (Gamepad != null)
            foreach (var button in Gamepad.Buttons) button.Release();
        foreach (var touch in Touches) touch.Phase = TouchPhase.Cancelled;
    }

    /// <summary>For tests. The display and the cursor keep their state.</summary>
    internal static void Reset()
    {
        ReleaseAll();
        EndFrame();
        DoubleClicks.Reset();
        Gamepad = null;
        ScriptedMouse = null;
        IsTextInputActive = false;
        Mouse.Position = Pen.Position = default;
        Pen.IsInRange = false;
    }

    internal static void EndFrame()
    {
        foreach (var key in keys.Values) key.EndFrame();
        TypedText = "";
        Mouse.Left.EndFrame();
        Mouse.Middle.EndFrame();
        Mouse.Right.EndFrame();
        Pen.Tip.EndFrame();
        ScriptedMouse?.Left.EndFrame();
        Mouse.Delta = Mouse.Scroll = Pen.Delta = default;
        Gamepad?.EndFrame();
        Touches.RemoveAll(static t => !t.IsDown);
        foreach (var touch in Touches)
        {
            touch.Phase = touch.endsNextFrame ? TouchPhase.Ended : TouchPhase.Resting;
            touch.Delta = default;
        }
    }
}
