namespace Clv;

/// <summary>Walkable ground as the pointer sees it: turns presses, drags, taps and the stick into moves of the marker.</summary>
public class MarkerTrigger : VexelBehavior
{
    public static bool havePointer;

    /// <summary>Shows no landing effect.</summary>
    public bool silent;
    /// <summary>Points fall onto the plane through this node, across its forward.</summary>
    public Node plane;
    public Platform platform;

    public virtual void OnPointerOver() { }
    public virtual void OnPointerDrag() { }
    public virtual void OnPointerPress() { }
    public virtual void OnPointerRelease() { }
    public virtual void OnStickStay() { }
    public virtual void OnStickStart() { }
    public virtual void OnStickStop() { }
    public virtual void OnTap() { }
    public virtual Vector3 FinalizePoint(Vector3 p) => FilterPoint(p);
    public virtual Vector3 FilterPoint(Vector3 p) => p;
    protected override void PhysicsStep() => havePointer = false;
}
