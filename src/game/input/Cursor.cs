namespace Clv;

/// <summary>The mouse as a pointer. The game can also move and press it.</summary>
public static class Cursor
{
    internal static readonly PointerDispatcher dispatcher = new(static _ => false);

    /// <summary>In pixels.</summary>
    public static Vector2 mouse, delta;
    /// <summary>Seconds since the player last moved the mouse. 0 while the game controls the pointer.</summary>
    public static float idle;
    /// <summary>Hides the pointer, unless a window uses the input.</summary>
    public static bool hide;
    public static bool locked;
    /// <summary>Hides the pointer, so that the mouse can move without limits.</summary>
    public static bool anchored;
    /// <summary>The game moves the pointer and presses it with <see cref="down"/>.</summary>
    public static bool automated;
    public static bool down;
    public static bool dispatch = true;
    static bool wasMovedByGame, wasWarped;
    static double warpTime;

    public static bool enabled { get; private set; }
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

    /// <summary><see cref="Write"/> also moves the system's pointer there if the mouse is idle.</summary>
    public static Vector2 position
    {
        get => dispatcher.Position;
        set
        {
            dispatcher.Position = value;
            wasMovedByGame = true;
        }
    }

    /// <summary>Whether the player controls the pointer instead of the game. Always true while a window uses the input.</summary>
    public static bool user => !automated || InputManager.main.Exists() && InputManager.main.escaped;

    static Vector2 Screen => new(Devices.Display.Width, Devices.Display.Height);

    public static void Enable() => enabled = true;
    public static void Disable() => enabled = false;
    public static void Init() => Reset();

    public static void Reset()
    {
        dispatcher.Reset();
        hide = locked = anchored = automated = down = false;
        dispatch = true;
    }

    /// <summary>Updates the pointer from the mouse, unless the game controls it.</summary>
    public static void Read()
    {
        if (!user)
        {
            delta = default;
            mouse = position * Screen;
            idle = 0;
            return;
        }
        delta = Devices.Mouse.IsPresent ? Devices.Mouse.Delta : default;
        if (delta == default)
        {
            idle += Clock.Delta;
            return;
        }
        mouse = Devices.Mouse.Position;
        dispatcher.Position = mouse / Screen;
        if (!wasWarped) idle = 0;
        wasWarped = false;
    }

    /// <summary>Moves the system's pointer to the position set by the game if the mouse is idle.</summary>
    public static void Write()
    {
        if (!wasMovedByGame) return;
        wasMovedByGame = false;
        var offset = position * Screen - mouse;
        offset = new Vector2(MathF.Round(offset.X), MathF.Round(offset.Y));
        if (offset != default && delta == default && idle > 0 && Clock.Time != warpTime)
        {
            Devices.Cursor.Warp = mouse + offset;
            warpTime = Clock.Time;
            wasWarped = true;
        }
        mouse += offset;
    }

    /// <summary>Moves the pointer to the position of the mouse.</summary>
    public static void Sync()
    {
        delta = default;
        wasMovedByGame = false;
        mouse = Devices.Mouse.Position;
        dispatcher.Position = mouse / Screen;
    }

    public static void Cancel() => dispatcher.Cancel();

    public static void Dispatch()
    {
        if (!dispatch) return;
        // A click that starts and ends between two frames still counts.
        dispatcher.Dispatch(user ? InputHelp.GetMouseButton(0) || InputHelp.GetMouseButtonDown(0) : down);
    }

    public static Vector3 GetWorldPoint() => dispatcher.GetWorldPoint();
}
