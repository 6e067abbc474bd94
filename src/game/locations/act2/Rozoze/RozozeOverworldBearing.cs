namespace Clv;

/// <summary>Shows on the compass in which direction the target is.</summary>
public class RozozeOverworldBearing : VexelBehavior
{
    public Node bird, target;

    protected override void LateUpdate()
    {
        var offset = target.Position - bird.Position;
        node.LocalEuler = new Vector3(0, 0, Rotations.WrapAngle(-MathF.Atan2(offset.X, offset.Z) * Rotations.ToDegrees));
    }
}
