namespace Clv;

/// <summary>Duvo walks between random waypoints on the beach, at changing speed.</summary>
public class TikiDuvo : VexelBehavior
{
    /// <summary>Largest distance of a waypoint from the navigation mesh, and the distance at which Duvo has reached it, in metres.</summary>
    const float NavMeshSearchDistance = 10, ArrivalDistance = 1;
    /// <summary>Below this z, Duvo follows a path from one side of x = 0 to the other, instead of walking straight ahead.</summary>
    const float InletZ = -60;

    /// <summary>The waypoints: this node and all nodes below it.</summary>
    public Node waypointGroup;
    /// <summary>In radians per second.</summary>
    public float turnSpeed;
    public float mobilityNoiseSpeed, headingNoiseSpeed, headingNoiseAmplitude;
    public Node[] waypoints = [];
    public Node nextWaypoint;
    public Vector3 nextPosition, heading;
    public int waypointIndex = -1;

    readonly Noise1 headingNoise = new(64), mobilityNoise = new(16);
    CharacterManager manager;

    protected override void Start()
    {
        for (int i = 0; i < mobilityNoise.size; i++) mobilityNoise.samples[i] = SharedRandom.Value < 0.5f ? 0 : 1;
        manager = Get<CharacterManager>();
        waypoints = [.. waypointGroup.GetSelfAndDescendants()];
        ChooseWaypoint();
        manager.holdPosition = false;
        heading = (node.Forward with { Y = 0 }).Normalized();
    }

    void ChooseWaypoint()
    {
        int next = waypointIndex;
        while (next == waypointIndex && waypoints.Length > 1) next = SharedRandom.Range(0, waypoints.Length);
        waypointIndex = Math.Max(next, 0);
        nextWaypoint = waypoints[waypointIndex];
        nextPosition = Navigation.FindNearest(nextWaypoint.Position, out var hit, NavMeshSearchDistance) ? hit.Point : nextWaypoint.Position;
    }

    protected override void Update()
    {
        var (platform, agent, position, time) = (manager.platform, manager.agent, node.Position, Clock.Time);
        float distance = Vector3.Distance(position, nextPosition);
        float headingOffset = Math.Clamp(distance / platform.maxSpeed, 0, 1) * (2 * headingNoise.Cubic(time * headingNoiseSpeed) - 1) * headingNoiseAmplitude * platform.mobility;
        var targetHeading = Rotations.FromAxisAngle(Axis.Up, headingOffset).Rotate(((nextWaypoint.Position - position) with { Y = 0 }).Normalized());
        // He turns up to twice as fast when he is slow.
        float maxTurn = (2 - Math.Clamp(agent.speed / platform.maxSpeed, 0, 1)) * Clock.Delta * turnSpeed * 180 / MathF.PI;
        heading = Rotations.FromAxisAngle(Axis.Up, Math.Clamp(Rotations.SignedAngle(heading, targetHeading, Axis.Up), -maxTurn, maxTurn)).Rotate(heading);
        platform.mobility = Motion.MoveTowards(platform.mobility, mobilityNoise.Cosine(time * mobilityNoiseSpeed), 4 * Clock.Delta);

        bool crossesInlet = nextPosition.Z < InletZ && position.Z < InletZ && nextPosition.X < 0 != position.X < 0;
        agent.destination = crossesInlet ? nextPosition : position + heading * (platform.maxSpeed + 1);
        if (distance < ArrivalDistance) ChooseWaypoint();
    }
}
