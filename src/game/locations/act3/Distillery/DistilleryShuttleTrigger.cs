namespace Clv;

/// <summary>Ground that the shuttle can drive on. Taps, clicks and drags on it set the shuttle's target.</summary>
public class DistilleryShuttleTrigger : VexelBehavior
{
    /// <summary>Whether the pointer has been over ground with this component since the last physics step.</summary>
    public static bool havePointer;

    bool hasSetTarget;

    static DistilleryShuttle Shuttle => DistilleryShuttle.main;
    bool CanDrive => enabled && Shuttle.Exists() && Shuttle.drivable;

    protected override void PhysicsStep() => havePointer = false;

    public void OnPointerOver()
    {
        if (enabled) havePointer = true;
    }

    public void OnPointerPress()
    {
        hasSetTarget = false;
        if (enabled && Pointer.discrete) havePointer = true;
    }

    public void OnPointerDrag()
    {
        if (havePointer && CanDrive) DriveToPointer();
    }

    public void OnPointerRelease()
    {
        if (!enabled) return;
        if (Pointer.discrete) havePointer = false;
        if (!CanDrive) return;
        // A click can end before the first frame in which the pointer could be dragged.
        if (!hasSetTarget && !Pointer.overlay) DriveToPointer();
        ShowDestination();
    }

    public void OnTap()
    {
        if (!CanDrive) return;
        DriveToPointer();
        StartCoroutine(TimeUtils.DelayOneFrame(ShowDestination));
    }

    void DriveToPointer()
    {
        hasSetTarget = true;
        DistilleryWaypoint.Clear();
        Shuttle.SetTarget(Pointer.GetWorldPoint());
    }

    static void ShowDestination() => Marker.main.DisplayManual(Shuttle.node.Position, Shuttle.agent.destination);
}
