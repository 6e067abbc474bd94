namespace Clv;

/// <summary>Leans away from the middle, as everything does on a floor that water has stood on.</summary>
public class SiloTilt : VexelBehavior
{
    public const float maxDistance = 5;
    const float Steepest = 30;
    public static readonly Vector3 origin = new(1, 0, 0);

    public Node root;
    Quaternion rest, leaning;

    protected override void LateUpdate()
    {
        // A clip has written the pose anew, or it still leans from the last picture.
        if (root.LocalRotation != leaning) rest = root.LocalRotation;
        root.LocalRotation = rest;
        var away = (node.Position - origin) with { Y = 0 };
        var axis = Vector3.Cross(GeometryUtils.Orthogonal(away), Axis.Up);
        root.RotateInWorld(axis, -Steepest * Math.Clamp(away.Length() / maxDistance, 0, 1));
        leaning = root.LocalRotation;
    }
}
