namespace Clv;

/// <summary>Follows Rozoze below the map, where the volumes of the areas are.</summary>
public class RozozeOverworldLandmarkAgent : VexelBehavior
{
    const float Height = -20;

    public Node bird;

    protected override void LateUpdate() => node.Position = bird.Position with { Y = Height };
}
