namespace Clv;

/// <summary>The mouse as a pointer. Scripts can take it over.</summary>
public static class Cursor
{
    public static float depth;
    /// <summary>In pixels.</summary>
    public static Vector2 mouse, delta;
    public static float idle;
    public static bool hide, locked, pressed, released;
    /// <summary>Held in the middle of the window.</summary>
    public static bool anchored;
    /// <summary>Moved and pressed by a script.</summary>
    public static bool automated;
    public static bool overlay, down, dispatch = true;
    public static Node hover, active, receiver;
    public static IRaycaster raycaster;
    public static MultiRaycastHit hoverHit, activeHit;
    public static bool enabled { get; private set; }
    public static Vector2 position { get; set; }
    /// <summary>The player moves it.</summary>
    public static bool user => !automated;

    public static void Enable() => enabled = true;
    public static void Disable() => enabled = false;
    public static void Init() => Reset();
    public static void Reset() { }
    public static void Read() { }
    public static void Write() { }
    public static void Sync() { }
    public static void Cancel() { }
    public static void Dispatch() { }
    public static void Send(MultiRaycastHit hit, string message) { }
    public static Vector3 GetWorldPoint() => Camera.Main?.ViewportToWorld(new Vector3(position, depth)) ?? default;
}
