namespace Clv;

/// <summary>The truck as one sees it on the map: it looks where it drives, while the token below it only turns.</summary>
[Order(5)]
public class OverworldTruckPicture : VexelBehavior
{
    /// <summary>Degrees a second.</summary>
    const float Turning = 200;

    public NavAgent agent;

    protected override void LateUpdate()
    {
        node.Position = agent.node.Position;
        if (Turns.Looking(NavMeshUtils.GetVelocity(agent)) is { } way) node.Rotation = Turns.Towards(node.Rotation, way, Turning * Clock.Delta);
    }
}
