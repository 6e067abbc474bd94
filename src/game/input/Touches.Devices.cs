namespace Clv;

// Determines whether a finger or the pen controls the pointer, and detects taps.
public static partial class Touches
{
    /// <summary>The finger or pen that controls the pointer.</summary>
    public sealed class Primary
    {
        public bool haveInput, isPen;
        public bool isTouchscreen => haveInput && !isPen;
        /// <summary>In pixels.</summary>
        public Vector2 positionValue;
        internal PointerDevice Device => isPen ? PointerDevice.Pen : PointerDevice.Touch;
    }

    /// <summary>In seconds, from the touch's own start time.</summary>
    const float MaxTapDuration = 0.2f;
    /// <summary>In pixels. A touch shorter than <see cref="pressTimeout"/> is a tap at any distance.</summary>
    const float MaxTapDistance = 12;

    static bool mustDeselect;

    public static bool penEngaged { get; private set; }
    public static bool touchEngaged { get; private set; }

    static int FingersDown
    {
        get
        {
            int down = 0;
            foreach (var touch in Devices.Touches)
                if (touch.IsDown) down++;
            return down;
        }
    }

    /// <summary>Detects taps, and touches even while another device is active, so that the touchscreen can take over. Called once per frame.</summary>
    public static bool AnyInputThisFrame()
    {
        bool isFingerDown = FingersDown > 0, isPenDown = Devices.Pen.Tip.IsHeld || Devices.Pen.Tip.WentDown;
        if (isFingerDown && !touchEngaged && !penEngaged) Engage(false);
        if (isPenDown && !touchEngaged && !penEngaged) Engage(true);
        if (touchEngaged && !isFingerDown)
        {
            if (enabled) DetectTap();
            touchEngaged = false;
            mustDeselect = true;
        }
        if (penEngaged && !isPenDown)
        {
            penEngaged = false;
            mustDeselect = true;
        }
        return touchEngaged || penEngaged;
    }

    static void Engage(bool isPen)
    {
        touchEngaged = !isPen;
        penEngaged = isPen;
        primary.haveInput = true;
        primary.isPen = isPen;
    }

    static void DetectTap()
    {
        if (Devices.Touches is not [{ Phase: TouchPhase.Ended } touch, ..]) return;
        if (Clock.RealTime - touch.StartTime > MaxTapDuration || Vector2.Distance(touch.Start, touch.Position) > MaxTapDistance) return;
        if (!tapInProgress && touchCount == 1 && touchPeak == 1 && !pressed) BeginTap(touch.Start);
        timeSinceTap = 0;
    }

    /// <summary>Runs after rendering.</summary>
    public static void EndFrame()
    {
        tapped = dispatcher.IsReleased = false;
        if (!mustDeselect) return;
        mustDeselect = false;
        // Nothing may stay highlighted under a lifted pen.
        if (primary.isPen && !Devices.Pen.IsInRange) Devices.Pen.Position = new Vector2(-1000);
    }
}
