using System.Numerics;

namespace Engine;

/// <summary>Ignores the second press of a double click if the first one has opened something, or has closed a window above another one. Otherwise it would close that again, or choose what has just appeared under the pointer.</summary>
public static class DoubleClicks
{
    /// <summary>Maximum time from press to press, in seconds.</summary>
    const float MaxInterval = 0.5f;
    /// <summary>Maximum distance of two taps, compared with that of two clicks.</summary>
    const float TapDistanceFactor = 4;

    /// <summary>What was pressed last: a button, or <see cref="Devices.Touches"/> for any finger.</summary>
    static object lastPressed;
    static Vector2 lastPosition;
    static double lastTime;
    static bool ignoresSecondPress;

    /// <summary>Whether the last press quickly followed another one of the same button at the same position.</summary>
    public static bool IsSecondPress { get; private set; }

    /// <summary>To be called when a window, a menu page or a document opens.</summary>
    public static void IgnoreSecondPress() => ignoresSecondPress = true;

    /// <summary>Runs before any component sees the input of a frame.</summary>
    internal static void Step()
    {
        CheckButton(Devices.Mouse.Left, Devices.Mouse.Position);
        CheckButton(Devices.Pen.Tip, Devices.Pen.Position);
        // Other buttons and keys are pressed twice on purpose, for example to leave several menu pages.
        if (Devices.Gamepad is { } gamepad) CheckButton(gamepad[GamepadButton.South], default);
        CheckButton(Devices.GetKey(Key.Enter), default);
        for (int i = Devices.Touches.Count - 1; i >= 0; i--)
            if (Devices.Touches[i] is { Phase: TouchPhase.Began } touch && RegisterPress(Devices.Touches, touch.Start, TapDistanceFactor)) Devices.Touches.RemoveAt(i);
    }

    static void CheckButton(ButtonState button, Vector2 position)
    {
        if (button.WentDown && RegisterPress(button, position, 1)) button.IgnorePress();
    }

    /// <summary>Stores the press, to compare the next one with it. Returns whether to ignore it.</summary>
    static bool RegisterPress(object pressed, Vector2 position, float distanceFactor)
    {
        IsSecondPress = pressed == lastPressed && Clock.RealTime - lastTime < MaxInterval && Vector2.Distance(position, lastPosition) <= CanvasEvents.DragDistance * distanceFactor;
        bool isIgnored = ignoresSecondPress && IsSecondPress;
        (lastPressed, lastPosition, lastTime, ignoresSecondPress) = (pressed, position, Clock.RealTime, false);
        return isIgnored;
    }

    internal static void Reset() => (lastPressed, ignoresSecondPress, IsSecondPress) = (null, false, false);
}
