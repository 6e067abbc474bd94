namespace Clv;

/// <summary>Who stands here is looked at in this way, until he stands elsewhere.</summary>
public class LabVideoCameraHint : VexelBehavior
{
    public LabVideoCameraMovement cameraMovement;
    /// <summary>0 leaves the lens as it is.</summary>
    public float fieldOfView;
    public Vector2 angleOffset;
    public bool havePlayer;

    protected override void PhysicsStep() => havePlayer = false;

    void OnTriggerStay(Collider other)
    {
        if (other.node == cameraMovement.target) havePlayer = true;
    }

    protected override void Update()
    {
        if (!havePlayer) return;
        cameraMovement.angleOffsetTarget = angleOffset;
        if (fieldOfView > 0) cameraMovement.fieldOfViewTarget = fieldOfView;
    }
}
