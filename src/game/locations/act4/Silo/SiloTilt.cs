namespace Clv;

/// <summary>Leans an object away from the middle of the floor, more with growing distance.</summary>
public class SiloTilt : VexelBehavior
{
    public const float maxDistance = 5;
    const float Steepest = 30;
    public static readonly Vector3 origin = new(1, 0, 0);

    public Node root;
    Quaternion rest, leaning;

    protected override void LateUpdate()
    {
        // If the rotation has changed since the last frame, a clip has written a new pose. Otherwise it still includes the tilt.
        if (root.LocalRotation != leaning) rest = root.LocalRotation;
        root.LocalRotation = rest;
        var away = (node.Position - origin) with { Y = 0 };
        var axis = Vector3.Cross(GeometryUtils.Orthogonal(away), Axis.Up);
        root.RotateInWorld(axis, -Steepest * Math.Clamp(away.Length() / maxDistance, 0, 1));
        leaning = root.LocalRotation;
    }
}
