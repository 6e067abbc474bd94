namespace Clv;

/// <summary>Movement of Duvo while he is not the player character: he runs rings around a walking Ravida, and strays and comes back while Ravida stands.</summary>
public class MuseumParkingDuvoPlay : VexelBehavior
{
    /// <summary>Duvo strays this far from Ravida, in metres.</summary>
    const float Leash = 8;
    /// <summary>Duvo follows when Ravida has moved this far from where he stood, in metres.</summary>
    const float Strayed = 5;
    /// <summary>Seconds that Ravida has to stand still before Duvo strays.</summary>
    const float Standing = 0.1f;
    /// <summary>Speed when Ravida is far ahead, in metres per second.</summary>
    const float Hurry = 6;
    /// <summary>Smallest distance at which he runs past Ravida, in metres.</summary>
    const float Arm = 2;
    /// <summary>In degrees per second.</summary>
    const float Turning = 180;
    /// <summary>Seconds in which he takes up a new heading, approximately.</summary>
    const float Softness = 0.5f;
    /// <summary>Distance from Duvo to the agent's destination, in metres.</summary>
    const float Ahead = 5;
    /// <summary>He turns back at this distance from the water's edge, in metres, even if Ravida is near.</summary>
    const float Shore = 0.5f;

    public CharacterManager ravida;
    /// <summary>Makes other characters look at him.</summary>
    public Node poi;
    public bool idling = true, paused, newHeading;
    public Vector3 planeNormal, planeOrigin, heading, targetHeading, dampedHeading, headingVelocity;
    public float idleTimeout, pauseTimeout, originalMaxSpeed, originalRunAnimationSpeed;
    public int headingChanges, maxHeadingChanges;
    public NavAgent agent;
    public CharacterPlatformMovement platform;
    CharacterManager manager;
    Noise1 fishtailNoise;

    Vector3 Here => node.Position;
    Vector3 There => ravida.node.Position;

    protected override void Create()
    {
        manager = Get<CharacterManager>();
        platform = Get<CharacterPlatformMovement>();
        (originalMaxSpeed, originalRunAnimationSpeed) = (platform.maxSpeed, platform.runAnimationSpeed);
        fishtailNoise = new Noise1(64);
        heading = targetHeading = node.Forward;
        planeOrigin = There;
        planeNormal = (There - Here).Normalized();
    }

    protected override void Start() => agent = manager.agent;

    protected override void OnEnabled() => Show(true);

    protected override void OnDisabled()
    {
        (platform.maxSpeed, platform.runAnimationSpeed) = (originalMaxSpeed, originalRunAnimationSpeed);
        Show(false);
    }

    void Show(bool shown)
    {
        if (poi.Exists()) poi.Active = shown;
    }

    protected override void Update()
    {
        if (poi.Exists()) poi.Position = Here;
        // He has been sent somewhere, or a conversation is running.
        if (manager.isMoving || DialogManager.main.OrNull() is { dialogRunning: true }) return;
        if (manager.holdPosition) manager.ClearMove();
        ChooseMode();
        float away = Vector3.Distance(Here, There);
        if (idling) Wander(away);
        else Follow(away);
        Show(platform.idleState?.weight < 0.5f || away < Strayed);
    }

    void ChooseMode()
    {
        if (idling)
        {
            if (Vector3.Distance(There, planeOrigin) <= Strayed) return;
            idling = paused = false;
            idleTimeout = 0;
            return;
        }
        planeOrigin = There;
        planeNormal = (There - Here).Normalized();
        idleTimeout = NavMeshUtils.GetDesiredVelocity(ravida.agent) != default ? 0 : idleTimeout + Clock.Delta;
        if (idleTimeout <= Standing) return;
        idling = true;
        heading = targetHeading = dampedHeading = ravida.node.Forward;
        headingVelocity = default;
        DrawChanges();
    }

    void DrawChanges() => (headingChanges, maxHeadingChanges) = (0, (int)(2 + 3 * SharedRandom.Value));

    void Wander(float away)
    {
        (platform.maxSpeed, platform.runAnimationSpeed) = (originalMaxSpeed, originalRunAnimationSpeed);
        Turn();
        if (paused)
        {
            platform.mobility = Motion.MoveTowards(platform.mobility, 0, Clock.Delta);
            pauseTimeout = Motion.MoveTowards(pauseTimeout, 0, Clock.Delta);
            if (pauseTimeout > 0) return;
            paused = false;
            DrawChanges();
            return;
        }
        platform.mobility = Motion.MoveTowards(platform.mobility, 1, 0.25f * Clock.Delta);
        var back = (There - Here).Normalized();
        bool ashore = Navigation.Raycast(Here, Here + Shore * targetHeading, out _, agent.areaMask);
        if ((away > Leash || ashore) && !newHeading) (targetHeading, newHeading) = (back, true);
        if (away < Leash && newHeading)
        {
            float aside = 10 + 80 * SharedRandom.Value;
            targetHeading = Rotations.FromAxisAngle(Axis.Up, SharedRandom.Value < 0.5f ? -aside : aside).Rotate(back);
            newHeading = false;
            headingChanges++;
        }
        if (headingChanges >= maxHeadingChanges) (paused, pauseTimeout) = (true, 3 + 7 * SharedRandom.Value);
        Run();
    }

    void Follow(float away)
    {
        float speed = platform.maxSpeed = originalMaxSpeed + MathF.Min(away / Leash, 1) * (Hurry - originalMaxSpeed);
        platform.runAnimationSpeed = speed / originalMaxSpeed * originalRunAnimationSpeed;
        platform.mobility = Motion.MoveTowards(platform.mobility, 1, Clock.Delta);
        targetHeading = (Goal(away) - Here).Normalized();
        Turn();
        Run();
    }

    /// <summary>A point on Duvo's own side of Ravida at first, then behind Ravida. It sways sideways, the more the faster Ravida walks.</summary>
    Vector3 Goal(float away)
    {
        Vector3 forward = ravida.node.Forward, right = ravida.node.Right, side = Vector3.Cross(planeNormal, Axis.Up);
        float angle = Rotations.Angle(forward, (Here - There).Normalized()), behind = Math.Clamp(angle / 180, 0, 1);
        float sway = 2 * fishtailNoise.Cubic(Clock.Time * 0.01f) - 1, speed = NavMeshUtils.GetVelocity(ravida.agent).Length();
        var goal = planeOrigin - Vector3.Lerp(planeNormal, forward, behind) * MathF.Min(away, Arm)
            + Vector3.Lerp(side, right, behind) * (sway * 10 * behind * speed / 5);
        return Vector3.Distance(goal, There) < Arm ? There - Arm * (There - goal).Normalized() : goal;
    }

    /// <summary>Heads for the nearest point on the navigation mesh: an agent does not move if its destination is too far outside.</summary>
    void Run() => agent.destination = Navigation.FindNearest(Here + Ahead * dampedHeading, out var ground, Ahead + 1, agent.areaMask) ? ground.Point : Here;

    void Turn()
    {
        float most = Turning * Clock.Delta, left = Rotations.SignedAngle(heading, targetHeading, Axis.Up);
        heading = Rotations.FromAxisAngle(Axis.Up, Math.Clamp(left, -most, most)).Rotate(heading);
        dampedHeading = Maths.DampedSpring(dampedHeading, heading, ref headingVelocity, Softness);
    }
}
