namespace Clv;

/// <summary>The truck as one sees it on the map: it looks where it drives, while the token below it only turns.</summary>
[Order(5)]
public class OverworldTruckModel : VexelBehavior
{
    /// <summary>Degrees a second.</summary>
    const float Turning = 200;

    public NavAgent agent;

    protected override void LateUpdate()
    {
        node.Position = agent.node.Position;
        if (Rotations.LookRotation(NavMeshUtils.GetVelocity(agent)) is { } way) node.Rotation = Rotations.RotateTowards(node.Rotation, way, Turning * Clock.Delta);
    }
}
