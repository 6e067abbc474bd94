namespace Clv;

/// <summary>Ground that the shuttle can drive on. Taps, clicks and drags on it set the shuttle's target.</summary>
public class DistilleryShuttleTrigger : VexelBehavior
{
    /// <summary>Whether the pointer has been over such ground since the last physics step.</summary>
    public static bool havePointer;

    bool steered;

    static DistilleryShuttle Cart => DistilleryShuttle.main;
    bool Drives => enabled && Cart.Exists() && Cart.drivable;

    protected override void PhysicsStep() => havePointer = false;

    public void OnPointerOver()
    {
        if (enabled) havePointer = true;
    }

    public void OnPointerPress()
    {
        steered = false;
        if (enabled && Pointer.discrete) havePointer = true;
    }

    public void OnPointerDrag()
    {
        if (havePointer && Drives) Go();
    }

    public void OnPointerRelease()
    {
        if (!enabled) return;
        if (Pointer.discrete) havePointer = false;
        if (!Drives) return;
        // A click can end before the first frame in which the pointer could be dragged.
        if (!steered && !Pointer.overlay) Go();
        ShowWay();
    }

    public void OnTap()
    {
        if (!Drives) return;
        Go();
        StartCoroutine(TimeUtils.DelayOneFrame(ShowWay));
    }

    void Go()
    {
        steered = true;
        DistilleryWaypoint.Clear();
        Cart.SetTarget(Pointer.GetWorldPoint());
    }

    static void ShowWay() => Marker.main.DisplayManual(Cart.node.Position, Cart.agent.destination);
}
