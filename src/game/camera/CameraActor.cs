namespace Clv;

/// <summary>Glides after a character, so that the views that hang on it do not jump.</summary>
public class CameraActor : VexelBehavior
{
    public Vector2 extents, offset;
    public float minSpeed = 5, maxSpeed = 5, minDistance = 0.1f, acceleration = 10, overshoot;
    public Collider targetCollider, followerCollider;
    public bool startAtInitialTransform, snapToTargetAtRest;
    public CameraActorHint hint;
    public Node hintOverride;
    public bool immediate;

    public NavAgent followerAgent;
    public bool following;
    public Vector3 target, velocity, overshootPosition;

    public void SnapToTarget() { }
    public void SnapToPosition(Vector3 p) { }
    public void SnapTargetToDestination() { }
    public bool WithinBounds(Vector3 p) => true;
    public void CalculateOvershoot() { }
}
