namespace Clv;

/// <summary>The ground of a moving platform, as a ray from a character's feet finds it.</summary>
public class PlatformGround : VexelBehavior
{
    public const int groundLayer = 13;
    public Platform platform;

    protected override void Create() => node.layer = groundLayer;
}
