namespace Clv;

/// <summary>While its target stands in this volume, the view tilts towards it: there is something tall to see.</summary>
public class MuseumCameraElevationHint : VexelBehavior
{
    public MuseumCameraElevation elevation;
    public Node target;
    public bool haveTarget;

    protected override void PhysicsStep()
    {
        if (haveTarget) elevation.hint = this;
        else if (elevation.hint == this) elevation.hint = null;
        haveTarget = false;
    }

    void OnTriggerStay(Collider other) => haveTarget |= other.node == target;
}
