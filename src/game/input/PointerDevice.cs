namespace Clv;

/// <summary>The unprocessed input of a mouse, pen or touchscreen.</summary>
public abstract class PointerDevice
{
    public static readonly PointerDevice Mouse = new MouseDevice(), Pen = new PenDevice(), Touch = new TouchDevice();
    /// <summary>The device in use, or null: a mouse moved by the game, otherwise a finger on the screen, a pen in range or the mouse.</summary>
    public static PointerDevice Current => Devices.ScriptedMouse != null ? Mouse : Devices.Touches.Count > 0 ? Touch : Devices.Pen.IsInRange ? Pen : Devices.Mouse.IsPresent ? Mouse : null;

    /// <summary>In pixels, from the lower left corner.</summary>
    public abstract Vector2 Position { get; }
    public abstract Vector2 Delta { get; }
    public abstract bool IsPressed { get; }
    public abstract bool WasPressedThisFrame { get; }
    public abstract bool WasReleasedThisFrame { get; }

    /// <summary>The player's mouse, or the one that the game moves.</summary>
    sealed class MouseDevice : PointerDevice
    {
        static MouseState ActiveMouse => Devices.ScriptedMouse ?? Devices.Mouse;
        public override Vector2 Position => ActiveMouse.Position;
        public override Vector2 Delta => ActiveMouse.Delta;
        public override bool IsPressed => ActiveMouse.Left.IsHeld;
        public override bool WasPressedThisFrame => ActiveMouse.Left.WentDown;
        public override bool WasReleasedThisFrame => ActiveMouse.Left.WentUp;
    }

    sealed class PenDevice : PointerDevice
    {
        public override Vector2 Position => Devices.Pen.Position;
        public override Vector2 Delta => Devices.Pen.Delta;
        public override bool IsPressed => Devices.Pen.Tip.IsHeld;
        public override bool WasPressedThisFrame => Devices.Pen.Tip.WentDown;
        public override bool WasReleasedThisFrame => Devices.Pen.Tip.WentUp;
    }

    sealed class TouchDevice : PointerDevice
    {
        /// <summary>The position remains after the finger has been lifted.</summary>
        static Vector2 lastPosition;
        static TouchPoint First => Devices.Touches.Count > 0 ? Devices.Touches[0] : null;
        public override Vector2 Position => First != null ? lastPosition = First.Position : lastPosition;
        public override Vector2 Delta => First?.Delta ?? default;
        public override bool IsPressed => First is { IsDown: true };
        public override bool WasPressedThisFrame => First?.Phase == TouchPhase.Began;
        public override bool WasReleasedThisFrame => First?.Phase is TouchPhase.Ended or TouchPhase.Cancelled;
    }
}
