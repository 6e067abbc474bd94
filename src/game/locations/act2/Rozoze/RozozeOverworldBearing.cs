namespace Clv;

/// <summary>On the compass: where somebody sings, seen from her back.</summary>
public class RozozeOverworldBearing : VexelBehavior
{
    public Node bird, target;

    protected override void LateUpdate()
    {
        var way = target.Position - bird.Position;
        node.LocalEuler = new Vector3(0, 0, Rotations.WrapAngle(-MathF.Atan2(way.X, way.Z) * Rotations.ToDegrees));
    }
}
