namespace Clv;

/// <summary>The unprocessed input of a mouse, pen or touchscreen.</summary>
public abstract class PointerDevice
{
    public static readonly PointerDevice Mouse = new MouseDevice(), Pen = new PenDevice(), Touch = new TouchDevice();
    /// <summary>The device in use, or null: a mouse moved by a script, otherwise a finger on the screen, a pen in range or the mouse.</summary>
    public static PointerDevice Current => Devices.ScriptedMouse != null ? Mouse : Devices.Touches.Count > 0 ? Touch : Devices.Pen.isInRange ? Pen : Devices.Mouse.isPresent ? Mouse : null;

    /// <summary>In pixels, from the lower left corner.</summary>
    public abstract Vector2 position { get; }
    public abstract Vector2 delta { get; }
    public abstract bool isPressed { get; }
    public abstract bool wasPressedThisFrame { get; }
    public abstract bool wasReleasedThisFrame { get; }

    /// <summary>The player's mouse, or the one that a script moves.</summary>
    sealed class MouseDevice : PointerDevice
    {
        static MouseState ActiveMouse => Devices.ScriptedMouse ?? Devices.Mouse;
        public override Vector2 position => ActiveMouse.position;
        public override Vector2 delta => ActiveMouse.delta;
        public override bool isPressed => ActiveMouse.left.IsHeld;
        public override bool wasPressedThisFrame => ActiveMouse.left.WentDown;
        public override bool wasReleasedThisFrame => ActiveMouse.left.WentUp;
    }

    sealed class PenDevice : PointerDevice
    {
        public override Vector2 position => Devices.Pen.position;
        public override Vector2 delta => Devices.Pen.delta;
        public override bool isPressed => Devices.Pen.tip.IsHeld;
        public override bool wasPressedThisFrame => Devices.Pen.tip.WentDown;
        public override bool wasReleasedThisFrame => Devices.Pen.tip.WentUp;
    }

    sealed class TouchDevice : PointerDevice
    {
        /// <summary>The position remains after the finger has been lifted.</summary>
        static Vector2 lastPosition;
        static TouchPoint First => Devices.Touches.Count > 0 ? Devices.Touches[0] : null;
        public override Vector2 position => First != null ? lastPosition = First.position : lastPosition;
        public override Vector2 delta => First?.delta ?? default;
        public override bool isPressed => First is { IsDown: true };
        public override bool wasPressedThisFrame => First?.phase == TouchPhase.Began;
        public override bool wasReleasedThisFrame => First?.phase is TouchPhase.Ended or TouchPhase.Cancelled;
    }
}
