namespace Clv;

/// <summary>On the compass: where somebody sings, seen from her back.</summary>
public class RozozeOverworldBearing : VexelBehavior
{
    public Node bird, place;

    protected override void LateUpdate()
    {
        var way = place.Position - bird.Position;
        node.LocalEuler = new Vector3(0, 0, Turns.Wrap(-MathF.Atan2(way.X, way.Z) * Turns.ToDegrees));
    }
}
