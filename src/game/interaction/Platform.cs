namespace Clv;

/// <summary>Something that moves with people on it. They walk on its still twin, where the walkable ground lies, and are shown here.</summary>
public class Platform : VexelBehavior
{
    /// <summary>Stands in the still twin as this node stands on the platform.</summary>
    public Node navigation;
    /// <summary>Keeps those it carries upright.</summary>
    public bool lockUpAxis;

    public Vector3 PointToNavigationSpace(Vector3 point) => navigation.PointToWorld(node.PointToLocal(point));
    public Vector3 DirectionToNavigationSpace(Vector3 direction) => navigation.DirectionToWorld(node.DirectionToLocal(direction));
    public Vector3 PointToPlatformSpace(Vector3 point) => node.PointToWorld(navigation.PointToLocal(point));
    public Vector3 DirectionToPlatformSpace(Vector3 direction) => node.DirectionToWorld(navigation.DirectionToLocal(direction));

    public Quaternion RotationToNavigationSpace(Quaternion q) =>
        Looking(DirectionToNavigationSpace(q.Times(Axis.Forward)), DirectionToNavigationSpace(q.Times(Axis.Up)));

    public Quaternion RotationToPlatformSpace(Quaternion q) =>
        Looking(DirectionToPlatformSpace(q.Times(Axis.Forward)), DirectionToPlatformSpace(q.Times(Axis.Up)));

    public void TransformToNavigationSpace(Node t) => t.Place(PointToNavigationSpace(t.Position), RotationToNavigationSpace(t.Rotation));
    public void TransformToPlatformSpace(Node t) => t.Place(PointToPlatformSpace(t.Position), RotationToPlatformSpace(t.Rotation));

    // From this platform's twin into another's.
    public Vector3 TransferPoint(Platform other, Vector3 point) => other.PointToNavigationSpace(PointToPlatformSpace(point));
    public Vector3 TransferDirection(Platform other, Vector3 direction) => other.DirectionToNavigationSpace(DirectionToPlatformSpace(direction));
    public Quaternion TransferRotation(Platform other, Quaternion q) => other.RotationToNavigationSpace(RotationToPlatformSpace(q));
    public void TransferTransform(Platform other, Node t) => t.Place(TransferPoint(other, t.Position), TransferRotation(other, t.Rotation));

    /// <summary>Tells every collider on platform ground below this node whose ground it is.</summary>
    public void CollectGroundColliders()
    {
        foreach (var collider in node.GetAllBelow<Collider>())
            if (collider.node.layer == PlatformGround.groundLayer) collider.node.GetOrAdd<PlatformGround>().platform = this;
    }

    public void CollectMarkerTriggers()
    {
        foreach (var trigger in node.GetAllBelow<MarkerTrigger>()) trigger.platform = this;
        foreach (var hint in node.GetAllBelow<MarkerHint>()) hint.platform = this;
    }

    static Quaternion Looking(Vector3 forward, Vector3 up) => Turns.Looking(forward, up) ?? Quaternion.Identity;
}
