namespace Clv;

/// <summary>A small heavy cart. It is told where to go, and finds out by itself how: it turns, backs up, leans and brakes.</summary>
public partial class DistilleryShuttle : VexelBehavior
{
    [Singleton] public static DistilleryShuttle main;

    /// <summary>Half of what lies between the wheels, across and along.</summary>
    public float axleExtent = 0.6f, wheelExtent = 0.85f;
    public float wheelRadius = 0.27f;
    public float maxSteeringAngle = 38;
    /// <summary>Slower than this, and nearer, it comes to rest.</summary>
    public float minSpeed = 0.3f;
    public float maxSpeed = 8, maxSpeedReverse = 3;
    /// <summary>Whoever speeds up brakes hard no longer while he is slower than this.</summary>
    public float cautiousSpeed = 2;
    public float acceleration = 3, stoppingDistance = 1.5f;
    /// <summary>What lies within this many degrees of straight behind, and no further away, is reached by backing up.</summary>
    public float reverseAngle = 35, reverseDistance = 8;
    /// <summary>Of the circles on either side into which it cannot turn.</summary>
    public float turnRadius = 2.4f;
    public float steeringWheelFactor = 150;
    public float springFactor = 0.08f, springDamping = 0.85f, springTimescale = 0.5f;
    public float suspensionFactor = 60;
    /// <summary>Seconds until somebody helps it out.</summary>
    public float jamWorkaroundTimeout = 6;

    public Node body, suspension, steeringWheel;
    public Node frontWheelLeft, frontWheelRight, backWheelLeft, backWheelRight;
    public Light headlights, headlightsAmbient;
    public Node headlightsGeom, headlightsGlow;

    public NavAgent agent;
    public List<NavObstacle> obstacles = [];
    /// <summary>Who has a seat, and who is on his way to one or from it.</summary>
    public int loadedPassengers, totalPassengers;
    public bool haveAllPassengers;
    /// <summary>Everybody sits: it listens to whoever points.</summary>
    public bool drivable;
    /// <summary>Where it stands nobody may walk away from it.</summary>
    public bool shuttleOnlyArea;
    public DistilleryShuttleHint hint;

    public float normalizedSpeed => speed / maxSpeed;

    protected override void Create()
    {
        agent = Get<NavAgent>();
        agent.movesNode = agent.turnsNode = false;
        obstacles = node.GetAllInChildren<NavObstacle>();
        beam = headlightsGeom.GetInChildren<Renderer>();
        glow = headlightsGlow.GetInChildren<Renderer>();
    }

    protected override void Start()
    {
        wheelCircumference = 2 * MathF.PI * wheelRadius;
        suspensionNormal = node.Up;
        Clear();
        RememberWheels();
        FitSurface();
        Reset();
        EventManager.AddEventListener("shuttle-hard-reset", HardReset);
    }

    /// <summary>Nobody rides any more: they got off, or it had to be put back.</summary>
    public static void WhenLeft(Action action)
    {
        EventManager.AddEventListener("dismount-shuttle", action);
        EventManager.AddEventListener("shuttle-hard-reset", action);
    }

    protected override void PhysicsStep() => shuttleOnlyArea = false;

    protected override void Update()
    {
        CountPassengers();
        agent.enabled = drivable;
        if (drivable)
        {
            FeelEdges();
            FindTarget();
            MeasureTarget();
            Steer();
            ChangeSpeed();
            Drive();
            HelpOut();
        }
        if (idling) node.Rotation = Rotations.LookRotation(surfaceForward, surfaceNormal) ?? node.Rotation;
        else FitSurface();
        UpdateHeadlights();
        agent.nextPosition = node.Position;
    }

    /// <summary>One walks around it while it waits; on its way it is not in its own way.</summary>
    public void CountPassengers()
    {
        haveAllPassengers = totalPassengers >= 1 && totalPassengers == loadedPassengers;
        foreach (var obstacle in obstacles) obstacle.enabled = !haveAllPassengers;
    }

    // ---- what it is told

    public void SetTarget(Vector3 pos)
    {
        Marker.main.OrNull()?.Drop(pos);
        inputPosition = OnGround(Deblind(OnGround(pos)));
    }

    /// <summary>Who points into the dark means the edge of it.</summary>
    Vector3 OnGround(Vector3 p) => Navigation.FindNearest(p, out var ground, float.PositiveInfinity, agent.areaMask) ? ground.Point : p;

    public void WarpTo(Vector3 position, Quaternion rotation)
    {
        agent.enabled = false;
        node.SetPositionAndRotation(position, rotation);
        agent.enabled = true;
    }

    public void WarpTo(Vector3 position, Vector3 forward) => WarpTo(position, Rotations.LookRotation(forward) ?? node.Rotation);

    /// <summary>It is where it wants to be.</summary>
    public void Reset()
    {
        distanceToTarget = 0;
        inputPosition = targetPosition = node.Position;
    }

    /// <summary>As new, without anybody on it.</summary>
    public void HardReset()
    {
        Clear();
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
        RememberWheels();
        agent.enabled = true;
        agent.destination = node.Position;
        agent.enabled = false;
        FitSurface();
        UpdateHeadlights();
    }

    void Clear()
    {
        driveDirection = 1;
        turnedBack = 0;
        idling = enableHeadlights = true;
        forceReverse = hardBreak = backingUpForTurn = ignoreClearance = false;
        clearanceLeft = clearanceRight = clearanceFront = clearanceBack = float.PositiveInfinity;
    }
}
