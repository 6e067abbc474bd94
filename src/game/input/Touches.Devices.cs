namespace Clv;

// The screen and the pen themselves: which of them leads, and when one of them tapped.
public static partial class Touches
{
    /// <summary>The finger or pen that drives the pointer: the first to press, until it lifts.</summary>
    public sealed class Primary
    {
        public bool haveInput, isPen;
        public bool isTouchscreen => haveInput && !isPen;
        /// <summary>In pixels, as read in this frame.</summary>
        public Vector2 positionValue;
        internal PointerDevice Device => isPen ? PointerDevice.Pen : PointerDevice.Touch;
    }

    /// <summary>A finger that lifts within this time and distance has tapped, wherever the pointer has got to meanwhile.</summary>
    const float TapSeconds = 0.2f, TapPixels = 12;

    static bool markDeselect;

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

    /// <summary>Notices presses also while another device is in use: a touch must be able to take over.</summary>
    public static bool AnyInputThisFrame()
    {
        bool finger = FingersDown > 0, pen = Devices.Pen.tip.Held || Devices.Pen.tip.WentDown;
        if (finger && !touchEngaged && !penEngaged) Engage(false);
        if (pen && !touchEngaged && !penEngaged) Engage(true);
        if (touchEngaged && !finger)
        {
            if (enabled) LookForTap();
            touchEngaged = false;
            markDeselect = true;
        }
        if (penEngaged && !pen)
        {
            penEngaged = false;
            markDeselect = true;
        }
        return touchEngaged || penEngaged;
    }

    static void Engage(bool pen)
    {
        touchEngaged = !pen;
        penEngaged = pen;
        primary.haveInput = true;
        primary.isPen = pen;
    }

    static void LookForTap()
    {
        if (Devices.Touches is not [{ phase: TouchPhase.Ended } touch, ..]) return;
        if (Clock.RealTime - touch.startTime > TapSeconds || Vector2.Distance(touch.start, touch.position) > TapPixels) return;
        if (!tapInProgress && touchCount == 1 && touchPeak == 1 && !pressed) BeginTap(touch.start);
        tapIdle = 0;
    }

    /// <summary>After everything has been drawn.</summary>
    public static void EndFrame()
    {
        tapped = sender.released = false;
        if (!markDeselect) return;
        markDeselect = false;
        // Nothing stays lit under a pen that was lifted.
        if (primary.isPen && !Devices.Pen.inRange) Devices.Pen.position = new Vector2(-1000);
    }
}
