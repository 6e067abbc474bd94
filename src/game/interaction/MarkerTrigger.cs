namespace Clv;

/// <summary>A surface that sends the player character to where it is pressed: presses, drags, taps and the stick move the marker.</summary>
public class MarkerTrigger : VexelBehavior
{
    /// <summary>Whether a <see cref="MarkerTrigger"/> has received the pointer's events since the last physics step, except during a press that started on the interface.</summary>
    public static bool havePointer;

    /// <summary>Hides the landing effect.</summary>
    public bool silent;
    /// <summary>Points are projected onto the plane through this node, perpendicular to its forward direction.</summary>
    public Node plane;
    public Platform platform;

    bool dragged;

    bool IsOnPlatform => platform.Exists() && Marker.main.characterAgent.Exists();

    protected override void PhysicsStep() => havePointer = false;

    public virtual void OnPointerOver()
    {
        if (enabled && !Pointer.overlay) havePointer = true;
    }

    public virtual void OnPointerPress()
    {
        if (!enabled || !Marker.main.Exists()) return;
        dragged = false;
        Marker.main.Lift();
        if (!Pointer.discrete) return;
        havePointer = !Pointer.overlay;
        MoveToPointer();
    }

    public virtual void OnPointerDrag()
    {
        if (!enabled || !Marker.main.Exists()) return;
        if (Pointer.discrete) havePointer = !Pointer.overlay;
        if (havePointer) MoveToPointer();
    }

    public virtual void OnPointerRelease()
    {
        if (!enabled || !Marker.main.Exists()) return;
        // A click can be over before there was a frame with a drag.
        if (!dragged && !Pointer.overlay) MoveToPointer();
        Marker.main.Drop(silent || IsOnPlatform);
        if (IsOnPlatform) DisplayOnPlatform();
    }

    public virtual void OnTap()
    {
        if (!enabled || !Marker.main.Exists()) return;
        var point = FinalizePoint(Touches.GetWorldPoint());
        Marker.main.Drop(IsOnPlatform ? platform.PointToNavigationSpace(point) : point, silent || IsOnPlatform);
        if (IsOnPlatform) DisplayOnPlatform();
    }

    public virtual void OnStickStart()
    {
        if (enabled && Marker.main.Exists()) Marker.main.Lift();
    }

    public virtual void OnStickStay()
    {
        if (enabled && Marker.main.Exists()) MoveTo(Stick.main.position);
    }

    public virtual void OnStickStop()
    {
        if (!enabled || !Marker.main.Exists()) return;
        var direction = Stick.main.direction;
        Marker.main.Stop(platform.OrNull()?.DirectionToNavigationSpace(direction) ?? direction);
    }

    public virtual Vector3 FinalizePoint(Vector3 p) =>
        FilterPoint(plane.Exists() ? GeometryUtils.ProjectOntoPlane(p, plane.Position, plane.Forward) : p);

    /// <summary>Lets a location keep the player character away from certain positions.</summary>
    public virtual Vector3 FilterPoint(Vector3 p) => p;

    void MoveToPointer()
    {
        dragged = true;
        MoveTo(Pointer.GetWorldPoint());
    }

    void MoveTo(Vector3 point)
    {
        point = FinalizePoint(point);
        Marker.main.Move(platform.OrNull()?.PointToNavigationSpace(point) ?? point);
    }

    /// <summary>The marker is on the stationary twin, but its effect must be visible on the platform itself.</summary>
    void DisplayOnPlatform()
    {
        var agent = Marker.main.characterAgent;
        if (!silent) Marker.main.DisplayManual(agent.node.Position, platform.PointToPlatformSpace(agent.current.destination));
    }
}
