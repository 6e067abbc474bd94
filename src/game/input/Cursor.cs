namespace Clv;

/// <summary>The mouse as a pointer. Scripts can move it and press with it.</summary>
public static class Cursor
{
    internal static readonly PointerDispatcher sender = new(static _ => false);

    /// <summary>Where the system's pointer was last known to be, and how it moved, in pixels.</summary>
    public static Vector2 mouse, delta;
    /// <summary>Seconds since the mouse moved.</summary>
    public static float idle;
    /// <summary>Hides the system's pointer.</summary>
    public static bool hide;
    public static bool locked;
    /// <summary>Held in the middle of the window.</summary>
    public static bool anchored;
    /// <summary>A script moves the pointer, and presses with <see cref="down"/>.</summary>
    public static bool automated;
    public static bool down;
    public static bool dispatch = true;
    static bool manipulated, warped;
    static double warpTime;

    public static bool enabled { get; private set; }
    public static float depth => sender.depth;
    public static Node hover => sender.hover;
    public static Node active => sender.active;
    public static Node receiver => sender.receiver;
    public static MultiRaycastHit hoverHit => sender.hoverHit;
    public static MultiRaycastHit activeHit => sender.activeHit;
    public static IRaycaster raycaster => sender.raycaster;
    public static bool pressed => sender.pressed;
    public static bool released => sender.released;
    public static bool overlay => sender.overlay;

    /// <summary>Setting it takes the system's pointer along at the end of the frame.</summary>
    public static Vector2 position
    {
        get => sender.position;
        set
        {
            sender.position = value;
            manipulated = true;
        }
    }

    /// <summary>The player moves it, not a script; a window that holds the input always belongs to the player.</summary>
    public static bool user => !automated || InputManager.main.Exists() && InputManager.main.escaped;

    static Vector2 Screen => new(Devices.Display.Width, Devices.Display.Height);

    public static void Enable() => enabled = true;
    public static void Disable() => enabled = false;
    public static void Init() => Reset();

    public static void Reset()
    {
        sender.Reset();
        hide = locked = anchored = automated = down = false;
        dispatch = true;
    }

    /// <summary>At the start of a frame: follows the mouse.</summary>
    public static void Read()
    {
        if (!user)
        {
            delta = default;
            mouse = position * Screen;
            idle = 0;
            return;
        }
        delta = Devices.Mouse.present ? Devices.Mouse.delta : default;
        if (delta == default)
        {
            idle += Clock.Delta;
            return;
        }
        mouse = Devices.Mouse.position;
        sender.position = mouse / Screen;
        if (!warped) idle = 0;
        warped = false;
    }

    /// <summary>At the end of a frame: takes the system's pointer to where the game put it, unless the player is moving it.</summary>
    public static void Write()
    {
        if (!manipulated) return;
        manipulated = false;
        var way = position * Screen - mouse;
        way = new Vector2(MathF.Round(way.X), MathF.Round(way.Y));
        if (way != default && delta == default && idle > 0 && Clock.Time != warpTime)
        {
            Devices.Cursor.warp = mouse + way;
            warpTime = Clock.Time;
            warped = true;
        }
        mouse += way;
    }

    /// <summary>The window has the player's attention again.</summary>
    public static void Sync()
    {
        delta = default;
        manipulated = false;
        mouse = Devices.Mouse.position;
        sender.position = mouse / Screen;
    }

    public static void Cancel() => sender.Cancel();

    public static void Dispatch()
    {
        if (!dispatch) return;
        // A click that came and went between two frames is a click all the same.
        sender.Dispatch(user ? InputHelp.GetMouseButton(0) || InputHelp.GetMouseButtonDown(0) : down);
    }

    public static Vector3 GetWorldPoint() => sender.GetWorldPoint();
}
