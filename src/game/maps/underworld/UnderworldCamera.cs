namespace Clv;

/// <summary>Looks down from above, over the truck's way, at the depth of the whole ring.</summary>
public class UnderworldCamera : VexelBehavior
{
    public UnderworldTunnel tunnel;
    public Node anchor;

    protected override void LateUpdate() => node.Position = anchor.Position with { Y = tunnel.averageDepth };
}
