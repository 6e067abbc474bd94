namespace Clv;

/// <summary>The shuttle, a small vehicle. It is only given a target, and then finds its path, turns, reverses and brakes by itself.</summary>
public partial class DistilleryShuttle : VexelBehavior
{
    [Singleton] public static DistilleryShuttle main;

    /// <summary>Half the distance between the wheels in metres, sideways and lengthwise.</summary>
    public float axleExtent = 0.6f, wheelExtent = 0.85f;
    public float wheelRadius = 0.27f;
    public float maxSteeringAngle = 38;
    /// <summary>The shuttle stops if both its speed, in metres per second, and its distance to the target, in metres, are below this.</summary>
    public float minSpeed = 0.3f;
    public float maxSpeed = 8, maxSpeedReverse = 3;
    /// <summary>Below this speed, in metres per second, hard braking ends as soon as the shuttle accelerates forwards.</summary>
    public float cautiousSpeed = 2;
    public float acceleration = 3, stoppingDistance = 1.5f;
    /// <summary>Targets within this angle of straight behind, in degrees, and within this distance, in metres, are reached in reverse.</summary>
    public float reverseAngle = 35, reverseDistance = 8;
    /// <summary>Radius in metres of the circles on either side that the shuttle cannot steer into.</summary>
    public float turnRadius = 2.4f;
    public float steeringWheelFactor = 150;
    public float springFactor = 0.08f, springDamping = 0.85f, springTimescale = 0.5f;
    public float suspensionFactor = 60;
    /// <summary>Seconds for which the shuttle may be stuck before it is put back onto the road.</summary>
    public float jamWorkaroundTimeout = 6;

    public Node body, suspension, steeringWheel;
    public Node frontWheelLeft, frontWheelRight, backWheelLeft, backWheelRight;
    public Light headlights, headlightsAmbient;
    public Node headlightsGeom, headlightsGlow;

    public NavAgent agent;
    public List<NavObstacle> obstacles = [];
    /// <summary>Number of passengers who are seated, and of all who are on board, getting on or getting off.</summary>
    public int loadedPassengers, totalPassengers;
    public bool haveAllPassengers;
    /// <summary>Whether the player can drive.</summary>
    public bool drivable;
    /// <summary>Whether the shuttle is in an area where the player character has to stay close to it.</summary>
    public bool shuttleOnlyArea;
    public DistilleryShuttleHint hint;

    public float normalizedSpeed => speed / maxSpeed;

    protected override void Create()
    {
        agent = Get<NavAgent>();
        agent.movesNode = agent.turnsNode = false;
        obstacles = node.GetAllInChildren<NavObstacle>();
        beamRenderer = headlightsGeom.GetInChildren<Renderer>();
        glowRenderer = headlightsGlow.GetInChildren<Renderer>();
    }

    protected override void Start()
    {
        wheelCircumference = 2 * MathF.PI * wheelRadius;
        suspensionNormal = node.Up;
        ResetState();
        ResetWheels();
        AlignToSurface();
        Reset();
        EventManager.AddEventListener("shuttle-hard-reset", HardReset);
    }

    /// <summary>Calls the action when the passengers are about to get off, and on the event "shuttle-hard-reset".</summary>
    public static void AddDismountListener(Action action)
    {
        EventManager.AddEventListener("dismount-shuttle", action);
        EventManager.AddEventListener("shuttle-hard-reset", action);
    }

    protected override void PhysicsStep() => shuttleOnlyArea = false;

    protected override void Update()
    {
        UpdatePassengers();
        agent.enabled = drivable;
        if (drivable)
        {
            MeasureClearance();
            UpdateTarget();
            UpdateDistanceToTarget();
            Steer();
            UpdateSpeed();
            Drive();
            RecoverFromJam();
        }
        if (idling) node.Rotation = Rotations.LookRotation(surfaceForward, surfaceNormal) ?? node.Rotation;
        else AlignToSurface();
        UpdateHeadlights();
        agent.nextPosition = node.Position;
    }

    /// <summary>Updates <see cref="haveAllPassengers"/>. Characters have to walk around the shuttle while it waits. While it drives, it must not be an obstacle to itself.</summary>
    public void UpdatePassengers()
    {
        haveAllPassengers = totalPassengers >= 1 && totalPassengers == loadedPassengers;
        foreach (var obstacle in obstacles) obstacle.enabled = !haveAllPassengers;
    }

    // ---- commands

    public void SetTarget(Vector3 position)
    {
        Marker.main.OrNull()?.Drop(position);
        inputPosition = SnapToGround(Deblind(SnapToGround(position)));
    }

    /// <summary>Returns the nearest position on the navigation mesh, so that a target outside leads to its edge.</summary>
    Vector3 SnapToGround(Vector3 p) => Navigation.FindNearest(p, out var hit, float.PositiveInfinity, agent.areaMask) ? hit.Point : p;

    public void WarpTo(Vector3 position, Quaternion rotation)
    {
        agent.enabled = false;
        node.SetPositionAndRotation(position, rotation);
        agent.enabled = true;
    }

    public void WarpTo(Vector3 position, Vector3 forward) => WarpTo(position, Rotations.LookRotation(forward) ?? node.Rotation);

    /// <summary>Makes the current position the target.</summary>
    public void Reset()
    {
        distanceToTarget = 0;
        inputPosition = targetPosition = node.Position;
    }

    /// <summary>Stops the shuttle where it is, and resets the number of its passengers to 0.</summary>
    public void HardReset()
    {
        ResetState();
        Reset();
        steeringAngle = idealSteeringAngle = steeringVelocity = travelDistance = speed = 0;
        accelerationVelocity = accelerationVelocityTarget = 0;
        bodyPitch = bodyPitchVelocity = bodyPitchTarget = bodyRoll = suspensionPitch = suspensionRoll = wheelRotation = lights = 0;
        suspensionNormal = node.Up;
        suspensionNormalVelocity = default;
        loadedPassengers = totalPassengers = 0;
        drivable = haveAllPassengers = false;
        hint = null;
        PoseBody();
        ResetWheels();
        agent.enabled = true;
        agent.destination = node.Position;
        agent.enabled = false;
        AlignToSurface();
        UpdateHeadlights();
    }

    void ResetState()
    {
        driveDirection = 1;
        forcedDirection = 0;
        idling = enableHeadlights = true;
        forceReverse = hardBreak = backingUpForTurn = ignoreClearance = false;
        clearanceLeft = clearanceRight = clearanceFront = clearanceBack = float.PositiveInfinity;
    }
}
