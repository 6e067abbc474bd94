namespace Clv;

/// <summary>Fingers and pens as a pointer: a short touch is a tap, a longer one presses and drags.</summary>
public static partial class Touches
{
    public sealed class Events
    {
        public Action tap = () => { }, primaryPress = () => { }, primaryRelease = () => { }, touchCountChanged = () => { }, preDispatch = () => { }, postDispatch = () => { };
    }

    internal static readonly PointerDispatcher dispatcher = new(IgnoreRaycaster);

    public static Events events = new();
    public static readonly Primary primary = new();
    /// <summary>In pixels.</summary>
    public static Vector2 delta;
    /// <summary>Position of a single finger or pen in viewport coordinates, from 0 to 1.</summary>
    public static Vector2 positionPrimary;
    public static bool locked, dispatch = true;
    /// <summary>Duration after which a touch is a press instead of a tap, in seconds.</summary>
    public static float pressTimeout = 0.1f;
    /// <summary>Time after a finger's tap in which there is no other tap or press, in seconds.</summary>
    public static float tapTimeout = 0.25f;
    public static int touchCount;
    /// <summary>Maximum number of fingers since the screen was last untouched.</summary>
    public static int touchPeak;
    /// <summary>Whether a pen is in range, so that there is a pointer without a press.</summary>
    public static bool continuous;
    /// <summary>First and latest position of a single finger or pen, in pixels.</summary>
    public static Vector2 primaryStart, primaryEnd;

    static bool dispatchTap, tapInProgress;
    static float timeSinceTap, pressDuration;
    static int touchCountLast, touchPeakLast;
    static bool dispatchPrimaryPress, dispatchPrimaryRelease, dispatchTouchCountChanged;

    public static bool enabled { get; private set; }
    /// <summary>Whether there was a tap in this frame, even if the input is locked.</summary>
    public static bool tapped { get; private set; }
    public static Vector2 position { get => dispatcher.Position; set => dispatcher.Position = value; }
    public static float depth => dispatcher.Depth;
    public static Node hover => dispatcher.Hover;
    public static Node active => dispatcher.Active;
    public static Node receiver => dispatcher.Receiver;
    public static MultiRaycastHit hoverHit => dispatcher.HoverHit;
    public static MultiRaycastHit activeHit => dispatcher.ActiveHit;
    public static IRaycaster raycaster => dispatcher.Raycaster;
    public static bool pressed => dispatcher.IsPressed;
    public static bool released => dispatcher.IsReleased;
    public static bool overlay => dispatcher.IsOnOverlay;

    static Vector2 Screen => new(Devices.Display.Width, Devices.Display.Height);

    public static void Init()
    {
        events = new Events();
        Reset();
    }

    public static void Reset()
    {
        dispatcher.Reset();
        dispatch = true;
        locked = false;
        touchCountLast = touchCount = touchPeak = 0;
        // Pending events, such as those of the previous scene, are no longer relevant.
        dispatchTap = tapInProgress = dispatchPrimaryPress = dispatchPrimaryRelease = dispatchTouchCountChanged = false;
    }

    public static void Enable()
    {
        // The time since the last tap was not measured while touches were disabled.
        if (!enabled) tapInProgress = dispatchTap = false;
        enabled = true;
    }

    public static void Disable() => enabled = false;

    /// <summary>Counts the fingers and distinguishes taps from presses.</summary>
    public static void Update()
    {
        touchCount = penEngaged ? 1 : touchEngaged ? FingersDown : 0;
        if (touchCount > 0) primary.positionValue = primary.Device.Position;
        touchPeak = touchCount == 0 ? 0 : Math.Max(touchCount, touchPeak);
        if (touchCount == 1) positionPrimary = primary.positionValue / Screen;
        if (tapInProgress)
        {
            timeSinceTap += Clock.RealDelta;
            if (timeSinceTap > tapTimeout) tapInProgress = false;
        }
        if (touchCount == 1 && touchPeak == 1) pressDuration += Clock.RealDelta;
        // Keep the duration of a press until its release has been sent as well.
        else if (!pressed) pressDuration = 0;
        continuous = Devices.Pen.IsInRange;

        UpdatePrimary();
        if (touchCount == 0 && touchCountLast > 0) dispatchPrimaryRelease = true;
        if (touchCount != touchCountLast) dispatchTouchCountChanged = true;
        touchCountLast = touchCount;
        touchPeakLast = touchPeak;
    }

    static void UpdatePrimary()
    {
        if (touchCount == 1 && touchCountLast == 0)
        {
            primaryStart = primaryEnd = primary.positionValue;
            dispatchPrimaryPress = true;
            Trail.Point(positionPrimary, true);
        }
        else if (touchCount == 1 && touchCountLast == 1)
        {
            primaryEnd = primary.positionValue;
            Trail.Point(positionPrimary, false);
        }
        else if (touchCount == 0 && touchCountLast == 1 && touchPeakLast == 1)
        {
            primaryEnd = primary.positionValue;
            if (!tapInProgress && pressDuration < pressTimeout) BeginTap(primaryEnd);
        }
    }

    static void BeginTap(Vector2 pixel)
    {
        dispatchTap = tapInProgress = true;
        position = pixel / Screen;
        Tap.Ping(position);
    }

    public static void Dispatch()
    {
        if (primary.haveInput) events.preDispatch();
        if (Consume(ref dispatchTap))
        {
            tapped = true;
            if (!locked)
            {
                if (dispatch) DispatchTap();
                events.tap();
            }
        }
        if (!tapInProgress && pressDuration >= pressTimeout && !locked && dispatch) DispatchPrimary();
        if (Consume(ref dispatchPrimaryPress)) events.primaryPress();
        if (Consume(ref dispatchPrimaryRelease)) events.primaryRelease();
        if (Consume(ref dispatchTouchCountChanged)) events.touchCountChanged();
        if (primary.haveInput) events.postDispatch();

        static bool Consume(ref bool flag)
        {
            bool wasSet = flag;
            flag = false;
            return wasSet;
        }
    }

    public static void DispatchTap() => dispatcher.Tap();

    public static void DispatchPrimary()
    {
        bool isDown = primary.Device.IsPressed;
        // If a pen or mouse moves at the same time, it controls the pointer.
        var activeDevice = Devices.Pen.Delta != default ? PointerDevice.Pen
            : !Devices.Pen.IsInRange && Devices.Mouse.IsPresent && Devices.Mouse.Delta != default ? PointerDevice.Mouse : primary.Device;
        delta = activeDevice.Delta;
        if (activeDevice != primary.Device || isDown || pressed || delta != default) position = activeDevice.Position / Screen;
        dispatcher.Dispatch(isDown);
    }

    /// <summary>Ignores the scene and the meshes of the interface while the scene is not interactive.</summary>
    static bool IgnoreRaycaster(IRaycaster raycaster) =>
        raycaster is CameraRaycaster && GameStateManager.main.Exists() && !GameStateManager.main.sceneInteractable;

    public static Vector3 GetWorldPoint() => dispatcher.GetWorldPoint();
}
