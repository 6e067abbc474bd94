namespace Clv;

/// <summary>The visible model of the truck on the map. It faces the direction of travel, while the token below it rotates.</summary>
[Order(5)]
public class OverworldTruckModel : VexelBehavior
{
    /// <summary>In degrees per second.</summary>
    const float RotationSpeed = 200;

    public NavAgent agent;

    protected override void LateUpdate()
    {
        node.Position = agent.node.Position;
        if (Rotations.LookRotation(NavMeshUtils.GetVelocity(agent)) is { } heading) node.Rotation = Rotations.RotateTowards(node.Rotation, heading, RotationSpeed * Clock.Delta);
    }
}
