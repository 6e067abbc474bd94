namespace Clv;

/// <summary>The active pointer, whether mouse, finger or pen.</summary>
public static class Pointer
{
    public enum Source { Mouse, Touch }

    public static Source source;
    /// <summary>Layers of the scene that the pointer can hit.</summary>
    public static int mask = Scene;
    /// <summary>All layers except 2, which the pointer ignores, 13 (platform ground) and 14 (obstacles).</summary>
    public const int Scene = -24581;

    static PointerDispatcher Dispatcher => mouse ? Cursor.dispatcher : Touches.dispatcher;
    public static bool mouse => source == Source.Mouse;
    public static bool touch => source == Source.Touch;
    /// <summary>Whether the pointer exists even while nothing is pressed.</summary>
    public static bool continuous => mouse || Touches.continuous;
    public static bool discrete => !continuous;
    public static bool locked => mouse ? Cursor.locked : Touches.locked;
    public static bool enabled => mouse ? Cursor.enabled : Touches.enabled;
    public static bool pressed => Dispatcher.IsPressed;
    public static bool released => Dispatcher.IsReleased;
    /// <summary>Whether the press started on the screen layer or a canvas.</summary>
    public static bool overlay => Dispatcher.IsOnOverlay;
    public static bool dispatch
    {
        get => mouse ? Cursor.dispatch : Touches.dispatch;
        set
        {
            if (mouse) Cursor.dispatch = value;
            else Touches.dispatch = value;
        }
    }
    /// <summary>In viewport coordinates, from 0 to 1.</summary>
    public static Vector2 position
    {
        get => mouse ? Cursor.position : Touches.position;
        set
        {
            if (mouse) Cursor.position = value;
            else Touches.position = value;
        }
    }
    /// <summary>In pixels.</summary>
    public static Vector2 delta => mouse ? Cursor.delta : Touches.delta;
    public static float depth => Dispatcher.Depth;
    public static Node hover => Dispatcher.Hover;
    public static Node active => Dispatcher.Active;
    public static Node receiver => Dispatcher.Receiver;
    public static IRaycaster raycaster => Dispatcher.Raycaster;
    public static MultiRaycastHit hoverHit => Dispatcher.HoverHit;
    public static MultiRaycastHit activeHit => Dispatcher.ActiveHit;
    public static Vector3 GetWorldPoint() => Dispatcher.GetWorldPoint();

    /// <summary>The device itself, for code that needs its unprocessed input.</summary>
    public static PointerDevice current => mouse || Devices.ScriptedMouse != null ? PointerDevice.Mouse : Touches.primary.isPen ? PointerDevice.Pen : PointerDevice.Touch;
}
