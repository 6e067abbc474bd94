namespace Clv;

/// <summary>Looks down from above, over the truck's way, at the depth of the whole ring.</summary>
public class UnderworldCamera : VexelBehavior
{
    public UnderworldTunnel tunnel;
    public Node anchor;
    Camera eye;
    float lens;

    protected override void Create()
    {
        eye = node.GetBelow<Camera>();
        lens = eye.fieldOfView;
    }

    protected override void LateUpdate()
    {
        node.Position = anchor.Position with { Y = tunnel.averageDepth };
        // An upright window sees as much from side to side as a square one.
        eye.fieldOfView = 2 * MathF.Atan(MathF.Tan(lens / 2 * Turns.ToRadians) / MathF.Min(eye.aspect, 1)) * Turns.ToDegrees;
    }
}
