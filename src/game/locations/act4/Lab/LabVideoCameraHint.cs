namespace Clv;

/// <summary>While the camera's target stands in this volume, the camera uses this angle and field of view. They remain until a script or another hint replaces them.</summary>
public class LabVideoCameraHint : VexelBehavior
{
    public LabVideoCameraMovement cameraMovement;
    /// <summary>In degrees. 0 does not change it.</summary>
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
