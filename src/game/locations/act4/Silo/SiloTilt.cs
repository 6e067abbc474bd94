namespace Clv;

/// <summary>Leans an object away from <see cref="origin"/>, more with growing distance.</summary>
public class SiloTilt : VexelBehavior
{
    public const float maxDistance = 5;
    const float MaxAngle = 30;
    public static readonly Vector3 origin = new(1, 0, 0);

    public Node root;
    Quaternion restRotation, tiltedRotation;

    protected override void LateUpdate()
    {
        // If the rotation has changed since the last frame, a clip has written a new pose. Otherwise it still includes the tilt.
        if (root.LocalRotation != tiltedRotation) restRotation = root.LocalRotation;
        root.LocalRotation = restRotation;
        var fromOrigin = (node.Position - origin) with { Y = 0 };
        var axis = Vector3.Cross(GeometryUtils.Orthogonal(fromOrigin), Axis.Up);
        root.RotateInWorld(axis, -MaxAngle * Math.Clamp(fromOrigin.Length() / maxDistance, 0, 1));
        tiltedRotation = root.LocalRotation;
    }
}
