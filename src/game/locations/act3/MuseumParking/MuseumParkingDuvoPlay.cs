namespace Clv;

/// <summary>Duvo follows a walking Ravida in a winding line, and wanders around while Ravida stands still.</summary>
public class MuseumParkingDuvoPlay : VexelBehavior
{
    /// <summary>Duvo wanders this far from Ravida, in metres.</summary>
    const float MaxWanderDistance = 8;
    /// <summary>Duvo follows when Ravida has moved this far from where he stood, in metres. At this distance from Ravida or more, a standing Duvo offers no actions.</summary>
    const float FollowDistance = 5;
    /// <summary>Seconds that Ravida has to stand still before Duvo wanders.</summary>
    const float IdleDelay = 0.1f;
    /// <summary>Speed at <see cref="MaxWanderDistance"/> from Ravida and beyond, in metres per second.</summary>
    const float CatchUpSpeed = 6;
    /// <summary>Smallest distance at which he runs past Ravida, in metres.</summary>
    const float MinPassingDistance = 2;
    /// <summary>In degrees per second.</summary>
    const float TurnSpeed = 180;
    /// <summary>Smoothing time of his heading, in seconds.</summary>
    const float TurnSmoothTime = 0.5f;
    /// <summary>Usual distance from Duvo to the agent's destination, in metres.</summary>
    const float LookAheadDistance = 5;
    /// <summary>He turns back at this distance from the edge of the navigation mesh, in metres, even if Ravida is near.</summary>
    const float ShoreDistance = 0.5f;

    public CharacterManager ravida;
    /// <summary>Follows Duvo. Makes other characters look at him, and has his actions.</summary>
    public Node poi;
    public bool idling = true, paused, newHeading;
    public Vector3 planeNormal, planeOrigin, heading, targetHeading, dampedHeading, headingVelocity;
    public float idleTimeout, pauseTimeout, originalMaxSpeed, originalRunAnimationSpeed;
    public int headingChanges, maxHeadingChanges;
    public NavAgent agent;
    public CharacterPlatformMovement platform;
    CharacterManager manager;
    Noise1 fishtailNoise;

    Vector3 DuvoPosition => node.Position;
    Vector3 RavidaPosition => ravida.node.Position;

    protected override void Create()
    {
        manager = Get<CharacterManager>();
        platform = Get<CharacterPlatformMovement>();
        (originalMaxSpeed, originalRunAnimationSpeed) = (platform.maxSpeed, platform.runAnimationSpeed);
        fishtailNoise = new Noise1(64);
        heading = targetHeading = node.Forward;
        planeOrigin = RavidaPosition;
        planeNormal = (RavidaPosition - DuvoPosition).Normalized();
    }

    protected override void Start() => agent = manager.agent;

    protected override void OnEnabled() => ShowPoi(true);

    protected override void OnDisabled()
    {
        (platform.maxSpeed, platform.runAnimationSpeed) = (originalMaxSpeed, originalRunAnimationSpeed);
        ShowPoi(false);
    }

    void ShowPoi(bool isVisible)
    {
        if (poi.Exists()) poi.IsActive = isVisible;
    }

    protected override void Update()
    {
        if (poi.Exists()) poi.Position = DuvoPosition;
        // A script is moving him, or a conversation is running.
        if (manager.isMoving || DialogManager.main.OrNull() is { dialogRunning: true }) return;
        if (manager.holdPosition) manager.ClearMove();
        ChooseMode();
        float distance = Vector3.Distance(DuvoPosition, RavidaPosition);
        if (idling) Wander(distance);
        else Follow(distance);
        ShowPoi(platform.idleState?.Weight < 0.5f || distance < FollowDistance);
    }

    void ChooseMode()
    {
        if (idling)
        {
            if (Vector3.Distance(RavidaPosition, planeOrigin) <= FollowDistance) return;
            idling = paused = false;
            idleTimeout = 0;
            return;
        }
        planeOrigin = RavidaPosition;
        planeNormal = (RavidaPosition - DuvoPosition).Normalized();
        idleTimeout = NavMeshUtils.GetDesiredVelocity(ravida.agent) != default ? 0 : idleTimeout + Clock.Delta;
        if (idleTimeout <= IdleDelay) return;
        idling = true;
        heading = targetHeading = dampedHeading = ravida.node.Forward;
        headingVelocity = default;
        ResetHeadingChanges();
    }

    void ResetHeadingChanges() => (headingChanges, maxHeadingChanges) = (0, (int)(2 + 3 * SharedRandom.Value));

    void Wander(float distance)
    {
        (platform.maxSpeed, platform.runAnimationSpeed) = (originalMaxSpeed, originalRunAnimationSpeed);
        TurnToTargetHeading();
        if (paused)
        {
            platform.mobility = Motion.MoveTowards(platform.mobility, 0, Clock.Delta);
            pauseTimeout = Motion.MoveTowards(pauseTimeout, 0, Clock.Delta);
            if (pauseTimeout > 0) return;
            paused = false;
            ResetHeadingChanges();
            return;
        }
        platform.mobility = Motion.MoveTowards(platform.mobility, 1, 0.25f * Clock.Delta);
        var toRavida = (RavidaPosition - DuvoPosition).Normalized();
        bool isAtShore = Navigation.Raycast(DuvoPosition, DuvoPosition + ShoreDistance * targetHeading, out _, agent.areaMask);
        if ((distance > MaxWanderDistance || isAtShore) && !newHeading) (targetHeading, newHeading) = (toRavida, true);
        if (distance < MaxWanderDistance && newHeading)
        {
            float deviation = 10 + 80 * SharedRandom.Value;
            targetHeading = Rotations.FromAxisAngle(Axis.Up, SharedRandom.Value < 0.5f ? -deviation : deviation).Rotate(toRavida);
            newHeading = false;
            headingChanges++;
        }
        if (headingChanges >= maxHeadingChanges) (paused, pauseTimeout) = (true, 3 + 7 * SharedRandom.Value);
        UpdateDestination();
    }

    void Follow(float distance)
    {
        float speed = platform.maxSpeed = originalMaxSpeed + MathF.Min(distance / MaxWanderDistance, 1) * (CatchUpSpeed - originalMaxSpeed);
        platform.runAnimationSpeed = speed / originalMaxSpeed * originalRunAnimationSpeed;
        platform.mobility = Motion.MoveTowards(platform.mobility, 1, Clock.Delta);
        targetHeading = (GetFollowTarget(distance) - DuvoPosition).Normalized();
        TurnToTargetHeading();
        UpdateDestination();
    }

    /// <summary>Returns a point on Duvo's own side of Ravida, shifted towards Ravida's back. It sways sideways, the more the faster Ravida walks.</summary>
    Vector3 GetFollowTarget(float distance)
    {
        Vector3 forward = ravida.node.Forward, right = ravida.node.Right, side = Vector3.Cross(planeNormal, Axis.Up);
        float angle = Rotations.Angle(forward, (DuvoPosition - RavidaPosition).Normalized()), behindWeight = Math.Clamp(angle / 180, 0, 1);
        float sway = 2 * fishtailNoise.Cubic(Clock.Time * 0.01f) - 1, speed = NavMeshUtils.GetVelocity(ravida.agent).Length();
        var target = planeOrigin - Vector3.Lerp(planeNormal, forward, behindWeight) * MathF.Min(distance, MinPassingDistance)
            + Vector3.Lerp(side, right, behindWeight) * (sway * 10 * behindWeight * speed / 5);
        return Vector3.Distance(target, RavidaPosition) < MinPassingDistance ? RavidaPosition - MinPassingDistance * (RavidaPosition - target).Normalized() : target;
    }

    /// <summary>Heads for the nearest point on the navigation mesh: an agent does not move if its destination is too far outside.</summary>
    void UpdateDestination() => agent.destination = Navigation.FindNearest(DuvoPosition + LookAheadDistance * dampedHeading, out var ground, LookAheadDistance + 1, agent.areaMask) ? ground.Point : DuvoPosition;

    void TurnToTargetHeading()
    {
        float maxTurn = TurnSpeed * Clock.Delta, remainingTurn = Rotations.SignedAngle(heading, targetHeading, Axis.Up);
        heading = Rotations.FromAxisAngle(Axis.Up, Math.Clamp(remainingTurn, -maxTurn, maxTurn)).Rotate(heading);
        dampedHeading = Maths.DampedSpring(dampedHeading, heading, ref headingVelocity, TurnSmoothTime);
    }
}
