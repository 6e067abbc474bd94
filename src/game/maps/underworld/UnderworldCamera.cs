namespace Clv;

/// <summary>Looks down at the truck's surroundings. Its height follows the average depth of the ring.</summary>
public class UnderworldCamera : VexelBehavior
{
    public UnderworldTunnel tunnel;
    public Node anchor;

    protected override void LateUpdate() => node.Position = anchor.Position with { Y = tunnel.averageDepth };
}
