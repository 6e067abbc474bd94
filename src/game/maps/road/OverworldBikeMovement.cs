namespace Clv;

/// <summary>Map token of the motorcycle. It rotates as it moves, like that of the truck.</summary>
public class OverworldBikeMovement : VexelBehavior
{
    public float rotationFactor = 1;
    /// <summary>In degrees per second.</summary>
    public float maxRotationSpeed = 1;
    public NavAgent agent;
    public float rotation, rotationSpeed;

    protected override void Start()
    {
        agent = Get<NavAgent>();
        agent.turnsNode = false;
    }

    protected override void Update()
    {
        var velocity = NavMeshUtils.GetVelocity(agent);
        rotationSpeed = velocity.Length() * rotationFactor;
        rotation += Clock.Delta * MathF.Min(rotationSpeed, maxRotationSpeed) * OverworldTruck.GetScreenDirection(velocity);
        node.LocalEuler = new Vector3(90, rotation, 0);
    }
}
