namespace Clv;

/// <summary>Walks on four legs: sets off in an arc, slows for walls and bends, climbs what lies in its way. Its agent only knows the way.</summary>
public partial class Tetrapod : VexelBehavior
{
    const int Obstacles = 14, Floors = 19;
    const float GoalReach = 10;

    /// <summary>What is seen of it, with its clips.</summary>
    public Node model;
    /// <summary>Goes around the balls on the layer of obstacles.</summary>
    public bool avoidance;
    /// <summary>Shorter ways are gone slowly.</summary>
    public float slowRange = 1;
    /// <summary>Who bends more than this stops.</summary>
    public float maxBend = 4;
    /// <summary>Degrees at full lean, and at a full climb.</summary>
    public float maxTilt = 45, maxPitch = 45;
    /// <summary>Faster than this it is on its way, also without a goal.</summary>
    public float maxStopSpeed = 0.5f;
    /// <summary>A paw lower than this stands.</summary>
    public float groundThreshold = 0.01f;
    /// <summary>Degrees within which it faces something.</summary>
    public float faceDefaultThreshold = 10;
    public float faceWaypointDistance = 1;
    /// <summary>How much ground it feels, in its own radius: at rest and at full speed.</summary>
    public Vector2 surfaceRadiusFactor = Vector2.One;

    /// <summary>The town's cat knows more about itself.</summary>
    public static Func<ulong> getTownState;

    public Node T;
    public NavAgent agent;
    /// <summary>Along its facing, by its own clock; and what it really covers in a second.</summary>
    public float speed, groundSpeed;
    public float angularSpeed;
    /// <summary>How far it leans into the turn, from -1 to 1.</summary>
    public float tilt;
    public float throttle;
    /// <summary>The ground below it, and its facing laid along that.</summary>
    public Vector3 up, forward, right;
    public float slope = 1;
    /// <summary>Degrees uphill.</summary>
    public float pitch;
    /// <summary>Held where it is by whoever owns it.</summary>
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

    // ---- where to

    /// <summary>Goes somewhere, and calls back so many metres before it is there. Goals nearer than it could turn move to where it can, unless they are meant to the letter.</summary>
    public void MoveTo(Vector3 p, bool bypassMinDistance, Action fn, float threshold)
    {
        panicTime = 0;
        disengage = false;
        if (!agent.IsActiveAndEnabled) return;
        if (avoidance && Physics.Raycast(p + 100 * Axis.Up, -Axis.Up, out var hit, mask: 1 << Obstacles) && hit.Collider is SphereCollider ball)
            p = ball.WorldCenter + (p - ball.WorldCenter).Normalized() * ball.WorldRadius;
        p = OnGround(p);
        float d = Vector3.Distance(T.Position, p);
        if (d < 2 * agent.radius && !bypassMinDistance)
        {
            var center = T.Position + T.Right * agent.radius * Maths.Sign(Vector3.Dot(T.Right, p - T.Position));
            if (Vector3.Distance(p, center) < agent.radius) p = OnGround(center + (p - center).Normalized() * agent.radius);
        }
        slowTarget = d < slowRange ? 1 : 0;
        if (!moving) (slow, slowVelocity) = (slowTarget, 0);
        stopping = faceTarget = false;
        destinationFunc = fn;
        destinationFuncThreshold = threshold;
        bool stood = !agent.hasPath;
        agent.destination = p;
        moveRequested = d >= agent.radius || !stood || bypassMinDistance;
        if (!moveRequested) Arrive();
    }

    Vector3 OnGround(Vector3 p) => Navigation.FindNearest(p, out var hit, GoalReach, agent.areaMask) ? hit.Point : p;

    /// <summary>Turns towards a place, for which it takes a few steps.</summary>
    public void Face(Vector3 p, float threshold, Action fn)
    {
        faceThreshold = threshold > 0 ? threshold : faceDefaultThreshold;
        MoveTo(T.Position + (p - T.Position).Normalized() * faceWaypointDistance, true, null, 0.1f);
        destinationFunc = fn;
        faceTarget = true;
        faceTargetPosition = p;
    }

    /// <summary>Whoever is called may send it on.</summary>
    void Arrive()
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

    /// <summary>Puts it down in any position, after a leap.</summary>
    public void ApplyRotation(Quaternion q)
    {
        (up, forward, right) = (q.Rotate(Axis.Up), q.Rotate(Axis.Forward), q.Rotate(Axis.Right));
        T.Forward = forward with { Y = 0 };
        FeelSlope();
        model.Rotation = Rotations.LookRotation(forward, up) ?? model.Rotation;
    }

    public ulong GetStateMask()
    {
        ulong mask = 0, bit = 1;
        foreach (bool state in (ReadOnlySpan<bool>)[agent.IsActiveAndEnabled, agent.hasPath, moving, stopping, hold, faceTarget, disengage, lockTurn, moveRequested])
        {
            if (state) mask |= bit;
            bit <<= 1;
        }
        return mask;
    }

    // ---- its frame

    protected override void PhysicsStep() => obstacle = null;

    protected override void Update()
    {
        if (agent.IsActiveAndEnabled && Clock.Delta > 0)
        {
            Look();
            Navigate(Clock.Delta);
        }
        UpdateGait();
    }

    protected override void LateUpdate()
    {
        FeelPaws();
        BendBody();
        if (DebugManager.Debug) DebugUtils.Set("tetrapod-state", GetStateMask());
    }

    /// <summary>Who got into an obstacle is sent out of it.</summary>
    void OnTriggerStay(Collider other)
    {
        if (!avoidance || other.node.layer != Obstacles || other is not SphereCollider ball) return;
        obstacle = ball;
        var away = (T.Position - ball.WorldCenter) with { Y = 0 };
        if (away.Length() >= ball.WorldRadius - 1.2f * agent.radius || moving && !disengage) return;
        MoveTo(ball.WorldCenter + away.Normalized() * (ball.WorldRadius + 2 * agent.radius), true, null, 0.1f);
        disengage = true;
    }
}
