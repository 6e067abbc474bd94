namespace Clv;

/// <summary>Makes a pointer of fingers and pens: short touches are taps, longer ones press and drag.</summary>
public static class Touches
{
    public sealed class Events
    {
        public Action tap = () => { }, primaryPress = () => { }, primaryRelease = () => { }, touchCountChanged = () => { }, preDispatch = () => { }, postDispatch = () => { };
    }

    /// <summary>The finger or pen that drives the pointer.</summary>
    public sealed class Primary
    {
        public bool haveInput, isPen, isTouchscreen;
        public Vector2 positionValue;
    }

    public static Events events = new();
    public static Primary primary = new();
    public static Vector2 position, positionPrimary, delta;
    public static float depth;
    public static Node hover, active, receiver;
    public static MultiRaycastHit hoverHit, activeHit;
    public static IRaycaster raycaster;
    public static bool overlay, pressed, released, locked, dispatch = true;
    public static float pressTimeout = 0.1f, tapTimeout = 0.25f;
    public static int touchCount, touchPeak;
    public static bool continuous, penEngaged, touchEngaged;
    /// <summary>In pixels.</summary>
    public static Vector2 primaryStart, primaryEnd;
    public static bool enabled { get; private set; }
    /// <summary>A tap came in this frame.</summary>
    public static bool tapped { get; private set; }

    public static void Init() { }
    public static void Reset() { }
    public static void Enable() => enabled = true;
    public static void Disable() => enabled = false;
    public static bool AnyInputThisFrame() => false;
    public static void Update() { }
    public static void Dispatch() { }
    public static Vector3 GetWorldPoint() => Camera.Main?.ViewportToWorld(new Vector3(position, depth)) ?? default;
    public static void Send(MultiRaycastHit hit, string message) { }
    public static void DispatchTap() { }
    public static void DispatchPrimary() { }
    public static bool IgnoreRaycaster(IRaycaster raycaster) => false;
}
