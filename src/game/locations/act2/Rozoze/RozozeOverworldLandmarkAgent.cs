namespace Clv;

/// <summary>Goes along below the map, where the names lie.</summary>
public class RozozeOverworldLandmarkAgent : VexelBehavior
{
    const float Depth = -20;

    public Node bird;

    protected override void LateUpdate() => node.Position = bird.Position with { Y = Depth };
}
