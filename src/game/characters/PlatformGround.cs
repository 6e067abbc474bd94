namespace Clv;

/// <summary>Marks a collider as ground of a moving platform.</summary>
public class PlatformGround : VexelBehavior
{
    public const int groundLayer = 13;
    public Platform platform;

    protected override void Create() => node.layer = groundLayer;

    /// <summary>Finds the platform ground below a point. The ray starts one metre above it.</summary>
    public static PlatformGround Below(Vector3 point, out Collider collider)
    {
        bool isFound = Physics.Raycast(point + Axis.Up, -Axis.Up, out var hit, mask: 1 << groundLayer);
        collider = hit.Collider;
        return isFound ? hit.Node.Get<PlatformGround>() : null;
    }
}
