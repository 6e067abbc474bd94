namespace Clv;

/// <summary>A moving object with characters on it. They walk on a stationary twin, which has the navigation mesh, and are displayed on the moving object.</summary>
public class Platform : VexelBehavior
{
    /// <summary>The node of the stationary twin that corresponds to this node.</summary>
    public Node navigation;
    /// <summary>Keeps the characters upright.</summary>
    public bool lockUpAxis;

    public Vector3 PointToNavigationSpace(Vector3 point) => navigation.PointToWorld(node.PointToLocal(point));
    public Vector3 DirectionToNavigationSpace(Vector3 direction) => navigation.DirectionToWorld(node.DirectionToLocal(direction));
    public Vector3 PointToPlatformSpace(Vector3 point) => node.PointToWorld(navigation.PointToLocal(point));
    public Vector3 DirectionToPlatformSpace(Vector3 direction) => node.DirectionToWorld(navigation.DirectionToLocal(direction));

    public Quaternion RotationToNavigationSpace(Quaternion q) =>
        LookRotation(DirectionToNavigationSpace(q.Rotate(Axis.Forward)), DirectionToNavigationSpace(q.Rotate(Axis.Up)));

    public Quaternion RotationToPlatformSpace(Quaternion q) =>
        LookRotation(DirectionToPlatformSpace(q.Rotate(Axis.Forward)), DirectionToPlatformSpace(q.Rotate(Axis.Up)));

    public void TransformToNavigationSpace(Node t) => t.SetPositionAndRotation(PointToNavigationSpace(t.Position), RotationToNavigationSpace(t.Rotation));
    public void TransformToPlatformSpace(Node t) => t.SetPositionAndRotation(PointToPlatformSpace(t.Position), RotationToPlatformSpace(t.Rotation));

    // Converts from this platform's stationary twin to that of another platform.
    public Vector3 TransferPoint(Platform other, Vector3 point) => other.PointToNavigationSpace(PointToPlatformSpace(point));
    public Vector3 TransferDirection(Platform other, Vector3 direction) => other.DirectionToNavigationSpace(DirectionToPlatformSpace(direction));
    public Quaternion TransferRotation(Platform other, Quaternion q) => other.RotationToNavigationSpace(RotationToPlatformSpace(q));
    public void TransferTransform(Platform other, Node t) => t.SetPositionAndRotation(TransferPoint(other, t.Position), TransferRotation(other, t.Rotation));

    /// <summary>Assigns this platform to all ground colliders below this node.</summary>
    public void CollectGroundColliders()
    {
        foreach (var collider in node.GetAllInChildren<Collider>())
            if (collider.node.layer == PlatformGround.groundLayer) collider.node.GetOrAdd<PlatformGround>().platform = this;
    }

    public void CollectMarkerTriggers()
    {
        foreach (var trigger in node.GetAllInChildren<MarkerTrigger>()) trigger.platform = this;
        foreach (var hint in node.GetAllInChildren<MarkerHint>()) hint.platform = this;
    }

    static Quaternion LookRotation(Vector3 forward, Vector3 up) => Rotations.LookRotation(forward, up) ?? Quaternion.Identity;
}
