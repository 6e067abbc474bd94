namespace Clv;

/// <summary>The ground of a moving platform, as a ray from a character's feet finds it.</summary>
public class PlatformGround : VexelBehavior
{
    public const int groundLayer = 13;
    public Platform platform;

    protected override void Create() => node.layer = groundLayer;

    /// <summary>The platform ground under a point, from a step above it.</summary>
    public static PlatformGround Below(Vector3 point, out Collider collider)
    {
        bool found = Physics.Raycast(point + Axis.Up, -Axis.Up, out var hit, mask: 1 << groundLayer);
        collider = hit.Collider;
        return found ? hit.Node.Get<PlatformGround>() : null;
    }
}
