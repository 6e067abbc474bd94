namespace Clv;

/// <summary>Moves the collider that makes sights on the ground available: ahead of Rozoze during the flight, and at the target while she circles it.</summary>
public class RozozeOverworldAgent : VexelBehavior
{
    const float LookAheadDistance = 4, SmoothTime = 1;

    public RozozeOverworldBird rozoze;
    public SphereCollider sphereCollider;
    public Vector3 positionVelocity;

    protected override void Start() => sphereCollider = Get<SphereCollider>();

    protected override void Update()
    {
        sphereCollider.radius = 0.5f * rozoze.orbitRadius;
        var positionAhead = rozoze.node.Position + rozoze.node.Forward * LookAheadDistance;
        var targetPosition = Vector3.Lerp(positionAhead, rozoze.target.Position, Math.Clamp(2 * rozoze.orbitFactor, 0, 1));
        node.Position = Maths.DampedSpring(node.Position, targetPosition, ref positionVelocity, SmoothTime);
    }
}
