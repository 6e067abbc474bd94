namespace Clv;

/// <summary>How a character walks: speed, step and facing, on still and on moving ground.</summary>
public partial class CharacterPlatformMovement : VexelBehavior
{
    const float SpeedSmoothing = 0.2f;
    const float SpeedChange = 5;
    const float MostHaste = 2;
    /// <summary>Degrees a second at which the feet take part in a turn as much as they ever do.</summary>
    const float BriskTurn = 240;

    public float movementSpeedFactor = 1;
    /// <summary>0 may only walk, 1 may run.</summary>
    public float mobility = 1;
    /// <summary>Lengthens the stride on long straight ways.</summary>
    public bool modulateSpeed;
    public float modulationFactor = 1.5f;
    public float modulationSpeed = 0.5f;
    public float modulationAngleThreshold = 90;
    public Vector2 modulationDistanceRange = new(2, 8);
    public float minSpeed = 1.5f;
    public float maxSpeed = 5;
    /// <summary>Who has further to go than this runs.</summary>
    public float runThreshold = 2;
    /// <summary>Where the idle clip begins; anywhere when negative.</summary>
    public float idleAnimationOffset = -1;
    public float idleAnimationSpeed = 1;
    public float walkAnimationSpeed = 1;
    public float runAnimationSpeed = 1;
    public float initialTimeOffset;

    public bool idling;
    public float idleFactor = 1;
    public float mobilityFactor = 1, gamepadMobilityFactor = 1;
    public float animationSpeedFactor = 1;
    public float dampedSpeed, clampedSpeed;
    public ClipState idleState, walkState, runState;
    public float actualMinSpeed, actualMaxSpeed, actualRunThreshold;
    public float modulation = 1, modulationGate = 1;
    public CharacterAgent characterAgent;

    float dampedSpeedVelocity, turning;
    Vector3 facing;

    public NavAgent agent => characterAgent.current;

    protected override void Create()
    {
        characterAgent = CharacterAgent.GetOrCreate(node);
        SetSpeeds(1);
        if (!platform.Exists() || !FindPlatform().Exists()) return;
        characterAgent.Detach(platform);
        agent.enabled = true;
        usePlatforms = true;
    }

    protected override void Enabled() => SetupAnimations();

    public virtual void SetupAnimations()
    {
        if (!myAnimation.Exists()) return;
        var layers = node.GetAll<CharacterPlatformLayer>();
        foreach (var state in myAnimation.States)
        {
            // What lies over the walk is not the walk.
            if (layers.Exists(l => l.Owns(state))) continue;
            if (state.name.EndsWith("Idle")) idleState = state;
            else if (state.name.EndsWith("Walk")) walkState = state;
            else if (state.name.EndsWith("Run")) runState = state;
        }
        if (idleState == null || walkState == null || runState == null)
        {
            Log.Warning($"{this}: a character needs clips that end in Idle, Walk and Run");
            idleState = walkState = runState = null;
            return;
        }
        Prepare(idleState, 10, 1, idleAnimationOffset < 0 ? Chance.Value : idleAnimationOffset);
        idleState.speed = idleAnimationSpeed;
        Prepare(walkState, 0, 1, initialTimeOffset);
        Prepare(runState, 0, 0, initialTimeOffset);
        myAnimation.SyncLayer(0);
        dampedSpeed = dampedSpeedVelocity = 0;
    }

    static void Prepare(ClipState state, int layer, float weight, float time)
    {
        state.enabled = true;
        state.layer = layer;
        state.weight = weight;
        state.normalizedTime = time;
    }

    public virtual void SetIdleTime(float t) => idleState.normalizedTime = t;
    public virtual void SetWalkRunTime(float t) => runState.normalizedTime = walkState.normalizedTime = t;

    void SetSpeeds(float stride)
    {
        float factor = movementSpeedFactor * stride;
        actualMinSpeed = minSpeed * factor;
        actualMaxSpeed = maxSpeed * factor;
        actualRunThreshold = runThreshold * factor;
    }

    protected override void Update()
    {
        var a = agent;
        bool active = a.IsOn;
        float v = active ? NavMeshUtils.GetVelocity(a).Length() : 0;
        float left = active ? NavMeshUtils.GetRemainingDistance(a) : 0;
        float stride = active && modulateSpeed ? Modulate(left) : 1;
        SetSpeeds(stride);
        dampedSpeed = Maths.DampedSpring(dampedSpeed, v, ref dampedSpeedVelocity, SpeedSmoothing, float.PositiveInfinity, Clock.Delta);
        bool walks = active && !a.isOnLink;
        if (walks) SetSpeed(a, left);
        if (idleState == null) return;
        FeelTurn(a.node.Forward);
        if (walks) BlendSteps(stride, v);
        else idleState.weight = Motion.Towards(idleState.weight, 1, 2 * Clock.Delta);
        ChooseFirstFoot(a);
    }

    /// <summary>How much longer the strides are than usual.</summary>
    float Modulate(float left)
    {
        // The agent's own node: who rides is seen elsewhere than he walks.
        var way = (agent.steeringTarget - agent.node.Position).Unit();
        var (near, far) = (modulationDistanceRange.X, modulationDistanceRange.Y);
        if (Turns.Angle(agent.node.Forward, way) > modulationAngleThreshold) modulation = Motion.Towards(modulation, 1, 5 * Clock.Delta);
        else if (left > far) modulation = Motion.Towards(modulation, modulationFactor, modulationSpeed * Clock.Delta);
        else modulation = Motion.Towards(modulation, Lerp.Linear(1, modulationFactor, left, near, far - near), 5 * Clock.Delta);
        return 1 + (modulation - 1) * Math.Clamp(modulationGate, 0, 1);
    }

    void SetSpeed(NavAgent a, float left)
    {
        clampedSpeed = actualMinSpeed + (actualMaxSpeed - actualMinSpeed) * Math.Clamp(mobility * mobilityFactor * gamepadMobilityFactor, 0, 1);
        float wanted = left > actualRunThreshold ? actualMaxSpeed : actualMinSpeed;
        a.speed = MathF.Min(Motion.Towards(a.speed, wanted, SpeedChange * Clock.Delta), clampedSpeed);
    }

    void BlendSteps(float stride, float v)
    {
        float range = actualMaxSpeed - actualMinSpeed;
        float run = range > 0 ? Math.Clamp((dampedSpeed - actualMinSpeed) / range, 0, 1) : 0;
        float walk = actualMinSpeed > 0 ? Math.Clamp(dampedSpeed / actualMinSpeed, 0, 1) : 0;
        idleState.weight = MathF.Min(idleFactor, 1 - turning / 2) * (1 - walk);
        runState.weight = run;
        walkState.weight = 1 - run;
        walkState.speed = runState.speed = stride * movementSpeedFactor * animationSpeedFactor
            * (walkAnimationSpeed + run * (runAnimationSpeed - walkAnimationSpeed)) * Haste(v);
    }

    /// <summary>Nobody spins on his heels: some of the walk shows through while one turns on the spot.</summary>
    void FeelTurn(Vector3 now)
    {
        float turned = facing == default || Clock.Delta == 0 ? 0 : Turns.Angle(facing, now) / Clock.Delta;
        turning = Motion.Towards(turning, turned > 1 ? MathF.Min(turned / BriskTurn, 1) : 0, 5 * Clock.Delta);
        facing = now;
    }

    /// <summary>The blend lags behind the body: until it has caught up the steps are quicker, or slower, so that the feet stay where they stand.</summary>
    float Haste(float v) => dampedSpeed > 0.01f ? Math.Clamp(v / dampedSpeed, 0, MostHaste) : 1;

    /// <summary>Who sets off to the left begins with the left foot.</summary>
    void ChooseFirstFoot(NavAgent a)
    {
        if (idleState.weight > 0.9f) idling = true;
        if (idleState.weight == 1) SetWalkRunTime(initialTimeOffset);
        if (!idling || idleState.weight >= 0.9f) return;
        var way = (a.steeringTarget - a.node.Position) with { Y = 0 };
        SetWalkRunTime(Vector3.Dot(way, a.node.Right) < 0 ? 0.25f : 0.75f);
        idling = false;
    }
}
