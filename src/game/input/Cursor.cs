namespace Clv;

/// <summary>The mouse as a pointer. Scripts can move and press it.</summary>
public static class Cursor
{
    internal static readonly PointerDispatcher sender = new(static _ => false);

    /// <summary>Last known position of the system's pointer, and its movement in this frame, in pixels.</summary>
    public static Vector2 mouse, delta;
    /// <summary>Seconds since the last movement.</summary>
    public static float idle;
    /// <summary>Hides the system's pointer.</summary>
    public static bool hide;
    public static bool locked;
    /// <summary>Keeps the pointer in the centre of the window.</summary>
    public static bool anchored;
    /// <summary>A script moves the pointer and presses it with <see cref="down"/>.</summary>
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

    /// <summary>Setting it also moves the system's pointer at the end of the frame.</summary>
    public static Vector2 position
    {
        get => sender.position;
        set
        {
            sender.position = value;
            manipulated = true;
        }
    }

    /// <summary>Whether the player controls the pointer instead of a script. Always true while a window uses the input.</summary>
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

    /// <summary>Runs at the start of a frame and reads the mouse.</summary>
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

    /// <summary>Runs at the end of a frame and moves the system's pointer to the position set by the game, unless the player is moving the mouse.</summary>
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

    /// <summary>Reads the mouse position when the window regains focus or the mouse becomes the active device.</summary>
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
        // A click that starts and ends between two frames still counts.
        sender.Dispatch(user ? InputHelp.GetMouseButton(0) || InputHelp.GetMouseButtonDown(0) : down);
    }

    public static Vector3 GetWorldPoint() => sender.GetWorldPoint();
}
