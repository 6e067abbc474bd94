namespace Clv;

/// <summary>Moves a four-legged animal: it starts in an arc, slows down for walls and turns, and follows uneven ground. Its agent plans the path, but does not move the node.</summary>
public partial class Tetrapod : VexelBehavior
{
    /// <summary>Layer of the obstacles.</summary>
    const int ObstacleLayer = 14;
    /// <summary>Layer on which the ground is measured.</summary>
    const int FloorLayer = 19;
    /// <summary>Maximum distance from a destination to the navigation mesh, in metres.</summary>
    const float MaxGroundDistance = 10;

    /// <summary>The visible part, with its clips.</summary>
    public Node model;
    /// <summary>Avoids spheres on the obstacle layer.</summary>
    public bool avoidance;
    /// <summary>Destinations closer than this are approached slowly, in metres.</summary>
    public float slowRange = 1;
    /// <summary>The animal stops if its body is bent more than this, in radians per metre.</summary>
    public float maxBend = 4;
    /// <summary>Maximum lean in turns, in degrees.</summary>
    public float maxTilt = 45;
    /// <summary>Slope at which the uphill and downhill idle clips have full weight, in degrees.</summary>
    public float maxPitch = 45;
    /// <summary>Above this speed, in metres per second, the animal counts as moving even without a destination.</summary>
    public float maxStopSpeed = 0.5f;
    /// <summary>Paws below this height touch the ground, in metres.</summary>
    public float groundThreshold = 0.01f;
    /// <summary>Deviation at which the animal faces its target, in degrees.</summary>
    public float faceDefaultThreshold = 10;
    public float faceWaypointDistance = 1;
    /// <summary>Size of the area in which the ground is measured, relative to the agent's radius: at rest and at full speed.</summary>
    public Vector2 surfaceRadiusFactor = Vector2.One;

    /// <summary>Additional state of the town's cat, for the log.</summary>
    public static Func<ulong> GetTownState;

    public Node T;
    public NavAgent agent;
    /// <summary>Forward speed in metres per second of the animal's own time, which passes more slowly in turns.</summary>
    public float speed;
    /// <summary>Actual speed, in metres per second.</summary>
    public float groundSpeed;
    public float angularSpeed;
    /// <summary>Lean into the turn, from -1 to 1.</summary>
    public float tilt;
    public float throttle;
    /// <summary>Orientation of the ground below, with <see cref="forward"/> in the direction of movement.</summary>
    public Vector3 up, forward, right;
    public float slope = 1;
    /// <summary>Slope ahead in degrees, positive uphill.</summary>
    public float pitch;
    /// <summary>Keeps the animal in place. Set by its owner.</summary>
    public bool hold;
    public bool moving, stopping, lockTurn, moveRequested, disengage;

    public bool faceTarget;
    public float faceThreshold;
    public Vector3 faceTargetPosition;
    public Action destinationFunc;
    public float destinationFuncThreshold;

    float panicTime;

    public float normalizedGroundSpeed => groundSpeed / agent.speed;
    public float normalizedSpeed => speed / agent.speed;

    protected override void Create()
    {
        T = node;
        anim = model.Get<ClipPlayer>();
        agent = Get<NavAgent>();
        agent.movesNode = agent.turnsNode = false;
        maxSpeed = agent.speed;
        (up, forward, right) = (T.Up, T.Forward, T.Right);
        SetUpBody();
    }

    // ---- destination

    /// <summary>Moves to a position, and calls <paramref name="fn"/> at the given distance from it, in metres, or at once if the animal already stands there. Positions that are too close for a turn are moved further away, unless <paramref name="bypassMinDistance"/> is set.</summary>
    public void MoveTo(Vector3 p, bool bypassMinDistance, Action fn, float threshold)
    {
        panicTime = 0;
        disengage = false;
        if (!agent.IsActiveAndEnabled) return;
        if (avoidance && Physics.Raycast(p + 100 * Axis.Up, -Axis.Up, out var hit, mask: 1 << ObstacleLayer) && hit.Collider is SphereCollider sphere)
            p = sphere.WorldCentre + (p - sphere.WorldCentre).Normalized() * sphere.WorldRadius;
        p = FindGroundPoint(p);
        float d = Vector3.Distance(T.Position, p);
        if (d < 2 * agent.radius && !bypassMinDistance)
        {
            var centre = T.Position + T.Right * agent.radius * Maths.Sign(Vector3.Dot(T.Right, p - T.Position));
            if (Vector3.Distance(p, centre) < agent.radius) p = FindGroundPoint(centre + (p - centre).Normalized() * agent.radius);
        }
        slowTarget = d < slowRange ? 1 : 0;
        if (!moving) (slow, slowVelocity) = (slowTarget, 0);
        stopping = faceTarget = false;
        destinationFunc = fn;
        destinationFuncThreshold = threshold;
        bool wasStanding = !agent.HasPath;
        agent.destination = p;
        moveRequested = d >= agent.radius || !wasStanding || bypassMinDistance;
        if (!moveRequested) CompleteMove();
    }

    Vector3 FindGroundPoint(Vector3 p) => Navigation.FindNearest(p, out var hit, MaxGroundDistance, agent.areaMask) ? hit.Point : p;

    /// <summary>Turns towards a position by walking a few steps.</summary>
    public void Face(Vector3 p, float threshold, Action fn)
    {
        faceThreshold = threshold > 0 ? threshold : faceDefaultThreshold;
        MoveTo(T.Position + (p - T.Position).Normalized() * faceWaypointDistance, true, null, 0.1f);
        destinationFunc = fn;
        faceTarget = true;
        faceTargetPosition = p;
    }

    /// <summary>Calls the completion action, which may start the next move.</summary>
    void CompleteMove()
    {
        var fn = destinationFunc;
        destinationFunc = null;
        fn?.Invoke();
    }

    public void Halt()
    {
        stopping = true;
        destinationFunc = null;
    }

    public void Reset()
    {
        if (agent.IsActiveAndEnabled) agent.ClearPath();
        moving = stopping = hold = lockTurn = moveRequested = faceTarget = disengage = false;
        destinationFunc = null;
        speed = angularSpeed = tilt = throttle = groundSpeed = turnBend = previousRemaining = 0;
        turnRadius = maxTurnRadius = safeTurnRadius = smoothTurnRadius = 0;
        tiltVelocity = throttleVelocity = slowVelocity = smoothSpeedVelocity = smoothDeltaVelocity = 0;
        smoothSpeed = smoothDelta = idleWeight = idleVelocity = slow = slowTarget = 0;
    }

    /// <summary>Sets the rotation including the slope.</summary>
    public void ApplyRotation(Quaternion q)
    {
        (up, forward, right) = (q.Rotate(Axis.Up), q.Rotate(Axis.Forward), q.Rotate(Axis.Right));
        T.Forward = forward with { Y = 0 };
        UpdateSlope();
        model.Rotation = Rotations.LookRotation(forward, up) ?? model.Rotation;
    }

    public ulong GetStateMask()
    {
        ulong mask = 0, bit = 1;
        foreach (bool state in (ReadOnlySpan<bool>)[agent.IsActiveAndEnabled, agent.HasPath, moving, stopping, hold, faceTarget, disengage, lockTurn, moveRequested])
        {
            if (state) mask |= bit;
            bit <<= 1;
        }
        return mask;
    }

    // ---- update

    protected override void PhysicsStep() => obstacle = null;

    protected override void Update()
    {
        if (agent.IsActiveAndEnabled && Clock.Delta > 0)
        {
            UpdateSurroundings();
            Navigate(Clock.Delta);
        }
        UpdateGait();
    }

    protected override void LateUpdate()
    {
        UpdatePawContacts();
        BendBody();
        if (DebugManager.Debug) DebugUtils.Set("tetrapod-state", GetStateMask());
    }

    /// <summary>Notices an obstacle, and sends the animal out if it is inside.</summary>
    void OnTriggerStay(Collider other)
    {
        if (!avoidance || other.node.layer != ObstacleLayer || other is not SphereCollider sphere) return;
        obstacle = sphere;
        var away = (T.Position - sphere.WorldCentre) with { Y = 0 };
        if (away.Length() >= sphere.WorldRadius - 1.2f * agent.radius || moving && !disengage) return;
        MoveTo(sphere.WorldCentre + away.Normalized() * (sphere.WorldRadius + 2 * agent.radius), true, null, 0.1f);
        disengage = true;
    }
}
