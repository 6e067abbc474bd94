namespace Clv;

/// <summary>Controls how a character walks: speed, steps and rotation, on stationary ground and on moving platforms.</summary>
public partial class CharacterPlatformMovement : VexelBehavior
{
    /// <summary>Smoothing time of <see cref="dampedSpeed"/>, in seconds.</summary>
    const float SpeedSmoothTime = 0.2f;
    /// <summary>Change of the agent's speed between walking and running, in metres per second squared.</summary>
    const float SpeedChangeRate = 5;
    /// <summary>Turn speed at which the walk clip is blended in as much as possible, in degrees per second.</summary>
    const float FullTurnSpeed = 240;
    /// <summary>Distances in metres and speeds in metres per second below this value are invisible.</summary>
    const float MinVisibleMovement = 0.01f;

    /// <summary>Applies to walking and running.</summary>
    public float movementSpeedFactor = 1;
    /// <summary>0 only allows walking, 1 also running.</summary>
    public float mobility = 1;
    /// <summary>Increases the speed on long paths, except in sharp turns.</summary>
    public bool modulateSpeed;
    public float modulationFactor = 1.5f;
    public float modulationSpeed = 0.5f;
    public float modulationAngleThreshold = 90;
    public Vector2 modulationDistanceRange = new(2, 8);
    /// <summary>Walking speed for which the walk clip is made, in metres per second.</summary>
    public float minSpeed = 1.5f;
    /// <summary>Running speed for which the run clip is made, in metres per second.</summary>
    public float maxSpeed = 5;
    /// <summary>The character only runs if the remaining distance is greater than this, in metres.</summary>
    public float runThreshold = 2;
    /// <summary>Start time of the idle clip as a fraction of its length. Random if negative.</summary>
    public float idleAnimationOffset = -1;
    public float idleAnimationSpeed = 1;
    public float walkAnimationSpeed = 1;
    public float runAnimationSpeed = 1;
    public float initialTimeOffset;

    public bool idling => idleState is not { Weight: <= 0.9f };
    public float idleFactor = 1;
    public float mobilityFactor = 1, gamepadMobilityFactor = 1;
    public float animationSpeedFactor = 1;
    /// <summary>Remaining distance at which <see cref="CharacterManager"/> ends the path, in metres.</summary>
    public float earlyStopDistance;
    public float dampedSpeed, clampedSpeed;
    public ClipState idleState, walkState, runState;
    public float actualMinSpeed, actualMaxSpeed, actualRunThreshold;
    public float modulation = 1, modulationGate = 1;
    public CharacterAgent characterAgent;

    readonly StrideMatcher strideMatcher = new();
    float dampedSpeedVelocity, turnStepWeight;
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

    protected override void OnEnabled() => SetupAnimations();

    public virtual void SetupAnimations()
    {
        if (!myAnimation.Exists()) return;
        var layers = node.GetAll<CharacterPlatformLayer>();
        foreach (var state in myAnimation.States)
        {
            // Clips of additional layers must not replace those for walking.
            if (layers.Exists(l => l.Owns(state))) continue;
            if (state.Name.EndsWith("Idle")) idleState = state;
            else if (state.Name.EndsWith("Walk")) walkState = state;
            else if (state.Name.EndsWith("Run")) runState = state;
        }
        if (idleState == null || walkState == null || runState == null)
        {
            Log.Warning($"{this}: no clips for walking found, add clips whose names end in Idle, Walk and Run");
            idleState = walkState = runState = null;
            return;
        }
        PrepareClip(idleState, 10, 1, idleAnimationOffset < 0 ? SharedRandom.Value : idleAnimationOffset);
        idleState.Speed = idleAnimationSpeed;
        PrepareClip(walkState, 0, 1, initialTimeOffset);
        PrepareClip(runState, 0, 0, initialTimeOffset);
        myAnimation.SyncLayer(0);
        dampedSpeed = dampedSpeedVelocity = 0;
    }

    static void PrepareClip(ClipState state, int layer, float weight, float time)
    {
        state.Enabled = true;
        state.Layer = layer;
        state.Weight = weight;
        state.NormalizedTime = time;
    }

    public virtual void SetIdleTime(float t) => idleState.NormalizedTime = t;
    public virtual void SetWalkRunTime(float t) => runState.NormalizedTime = walkState.NormalizedTime = t;

    void SetSpeeds(float speedFactor)
    {
        float factor = movementSpeedFactor * speedFactor;
        actualMinSpeed = minSpeed * factor;
        actualMaxSpeed = maxSpeed * factor;
        actualRunThreshold = runThreshold * factor;
    }

    protected override void Update()
    {
        var a = agent;
        bool isActive = a.IsActiveAndEnabled;
        float v = isActive ? NavMeshUtils.GetVelocity(a).Length() : 0;
        float remainingDistance = isActive && !a.isStopped ? NavMeshUtils.GetRemainingDistance(a) : 0;
        float speedFactor = isActive && modulateSpeed ? UpdateModulation(remainingDistance) : 1;
        SetSpeeds(speedFactor);
        dampedSpeed = Maths.DampedSpring(dampedSpeed, v, ref dampedSpeedVelocity, SpeedSmoothTime);
        bool isWalking = isActive && !a.IsOnLink;
        if (isWalking) SetSpeed(a, remainingDistance);
        if (idleState == null) return;
        UpdateTurnStepWeight(a.node.Forward);
        if (isWalking) UpdateWalkClips(a, remainingDistance);
        else
        {
            idleState.Weight = Motion.MoveTowards(idleState.Weight, 1, 2 * Clock.Delta);
            strideMatcher.Stop();
        }
    }

    /// <summary>Blends the modulation, and returns the factor by which the speed is increased.</summary>
    float UpdateModulation(float remainingDistance)
    {
        // Use the agent's own node: on a platform, the visible character is somewhere else.
        var direction = (agent.SteeringTarget - agent.node.Position).Normalized();
        var (near, far) = (modulationDistanceRange.X, modulationDistanceRange.Y);
        if (Rotations.Angle(agent.node.Forward, direction) > modulationAngleThreshold) modulation = Motion.MoveTowards(modulation, 1, 5 * Clock.Delta);
        else if (remainingDistance > far) modulation = Motion.MoveTowards(modulation, modulationFactor, modulationSpeed * Clock.Delta);
        else modulation = Motion.MoveTowards(modulation, Lerp.Linear(1, modulationFactor, remainingDistance, near, far - near), 5 * Clock.Delta);
        return 1 + (modulation - 1) * Math.Clamp(modulationGate, 0, 1);
    }

    void SetSpeed(NavAgent a, float remainingDistance)
    {
        clampedSpeed = actualMinSpeed + (actualMaxSpeed - actualMinSpeed) * Math.Clamp(mobility * mobilityFactor * gamepadMobilityFactor, 0, 1);
        float targetSpeed = remainingDistance > actualRunThreshold ? actualMaxSpeed : actualMinSpeed;
        a.speed = MathF.Min(Motion.MoveTowards(a.speed, targetSpeed, SpeedChangeRate * Clock.Delta), clampedSpeed);
    }

    void UpdateWalkClips(NavAgent a, float remainingDistance)
    {
        float speedRange = actualMaxSpeed - actualMinSpeed;
        float runWeight = speedRange > 0 ? Math.Clamp((dampedSpeed - actualMinSpeed) / speedRange, 0, 1) : 0;
        bool wasStanding = strideMatcher.Stride == 0;
        walkState.NormalizedSpeed = runState.NormalizedSpeed = GetCyclesPerSecond(a, remainingDistance, runWeight);
        idleState.Weight = MathF.Min(idleFactor, 1 - turnStepWeight / 2) * (1 - strideMatcher.Stride);
        runState.Weight = runWeight;
        walkState.Weight = 1 - runWeight;
        // No clip contains the last step, in which the second foot is put down.
        if (!wasStanding && strideMatcher.Stride == 0) Send("OnFootstep", "Walk");
    }

    /// <summary>Advances the stride, and returns the speed of the walk and run clips at which the feet match the ground, in cycles per second.</summary>
    float GetCyclesPerSecond(NavAgent a, float remainingDistance, float runWeight)
    {
        float walkCycleLength = GetCycleLength(minSpeed, walkState, walkAnimationSpeed), cycleLength = walkCycleLength + runWeight * (GetCycleLength(maxSpeed, runState, runAnimationSpeed) - walkCycleLength);
        if (Clock.Delta == 0 || cycleLength <= 0 || actualMinSpeed <= 0) return 0;
        float speed = a.velocity.Length(), maxStride = Math.Clamp(2 * MathF.Max(speed, dampedSpeed) / actualMinSpeed, 0, 1);
        if (strideMatcher.Stride == 0)
        {
            if (speed < MinVisibleMovement) return turnStepWeight / walkState.Length;
            StartWalking(a);
        }
        float distanceToStop = a.HasPath && earlyStopDistance == 0 && !a.isStopped ? remainingDistance : MathF.Max(remainingDistance - earlyStopDistance, 0) + speed * speed / (4 * a.acceleration);
        float phase = walkState.NormalizedTime;
        return (strideMatcher.GetNextPhase(phase, speed * Clock.Delta / cycleLength, speed < MinVisibleMovement && distanceToStop < MinVisibleMovement ? 0 : distanceToStop / cycleLength, maxStride) - phase) / Clock.Delta;
    }

    /// <summary>Returns the length of a full cycle in metres. Each clip is made for a certain speed.</summary>
    float GetCycleLength(float speed, ClipState state, float animationSpeed) => speed * state.Length / (animationSpeed * animationSpeedFactor);

    /// <summary>Starts with the left foot if the path leads to the left, unless the feet are already moving.</summary>
    void StartWalking(NavAgent a)
    {
        strideMatcher.Start(idling ? 0 : 1 - idleState.Weight);
        var direction = (a.SteeringTarget - a.node.Position) with { Y = 0 };
        if (idling) SetWalkRunTime(StrideMatcher.GetStartPhase(Vector3.Dot(direction, a.node.Right) < 0));
    }

    /// <summary>While the character turns on the spot, the walk clip is partly blended in, so that the feet move.</summary>
    void UpdateTurnStepWeight(Vector3 forward)
    {
        float turnSpeed = facing == default || Clock.Delta == 0 ? 0 : Rotations.Angle(facing, forward) / Clock.Delta;
        turnStepWeight = Motion.MoveTowards(turnStepWeight, turnSpeed > 1 ? MathF.Min(turnSpeed / FullTurnSpeed, 1) : 0, 5 * Clock.Delta);
        facing = forward;
    }
}
