namespace Clv;

/// <summary>Tilts the camera towards this node while the target is in its volume.</summary>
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
