namespace Clv;

/// <summary>
/// Rozoze in flight over the county. She steers a course on the ground, and her body follows it smoothly at her height and rolls in turns.
/// When sent to a target she flies over it once, and then circles around it.
/// </summary>
public class RozozeOverworldBird : VexelBehavior
{
    /// <summary>Metres within which she has reached a target. She has left it again beyond this multiple of <see cref="orbitRadius"/>.</summary>
    const float ArrivalDistance = 0.25f;
    /// <summary>How far she aims beyond a target, so as to fly over it. In multiples of <see cref="orbitRadius"/>.</summary>
    const float OvershootFactor = 4;
    /// <summary>Distance to her goal within which she flies low. In multiples of <see cref="orbitRadius"/>.</summary>
    const float LowFlightFactor = 3;
    /// <summary>Seconds after which Rozoze no longer tries to fly over a target inside her tightest turn.</summary>
    const float MaxUnreachableDuration = 2;
    /// <summary>Speed of the wing beats, in radians per second.</summary>
    const float WingBeatSpeed = 3.75f;

    public static RozozeOverworldBird main;

    /// <summary>Where she flies to.</summary>
    public Node target;
    public float groundSpeed = 1, elevationSpeed = 1, orbitRadius = 1, smoothTime = 1;
    /// <summary>In degrees per second.</summary>
    public float angularSpeed = 45;
    /// <summary>Degrees of roll for each degree that she turns in one physics step.</summary>
    public float rollMultiplier = 1;
    /// <summary>Heights in metres, while she circles a target and on the way.</summary>
    public Vector2 elevationRange = new(1, 2);
    public Node wings;

    public Vector3 idealPosition, idealForward, positionVelocity, lastPosition, lastForward, lastEulers, centerTarget;
    public float elevation, roll;
    /// <summary>1 at the target, 0 at <see cref="orbitRadius"/> and beyond. Also 0 on the way to a target that she is to fly over.</summary>
    public float orbitFactor;
    /// <summary>Whether she is to fly over the target, and whether she has just done so.</summary>
    public bool hitTarget, atCenter;

    /// <summary>Seconds for which the target has been inside her tightest turn.</summary>
    float unreachableDuration;
    Renderer wingRenderer;

    protected override void Create() => main = this;

    protected override void Start()
    {
        SetLastProperties();
        idealForward = lastForward = node.Forward;
        lastEulers = node.LocalEuler;
        wingRenderer = wings.OrNull()?.Get<Renderer>();
    }

    public void HitTarget() => (hitTarget, atCenter) = (true, false);
    public void ClearTarget() => hitTarget = atCenter = false;

    /// <summary>Call this after moving her to another position.</summary>
    public void SetLastProperties()
    {
        lastPosition = node.Position + Axis.Up * elevation;
        idealPosition = node.Position;
    }

    protected override void Update()
    {
        if (wingRenderer == null) return;
        float phase = Clock.Cycle(WingBeatSpeed, MathF.Tau);
        foreach (var material in wingRenderer.Materials) material.Set("_WingTime", phase);
    }

    protected override void PhysicsStep()
    {
        var targetPosition = target.Position;
        var goal = ChooseGoal(targetPosition);
        float distance = Vector3.Distance(idealPosition, goal), nearness = GetNearness(distance);
        orbitFactor = atCenter ? GetNearness(Vector3.Distance(idealPosition, targetPosition)) : nearness;
        Steer(goal, nearness * orbitRadius);
        idealPosition += idealForward * groundSpeed * Clock.Step;
        elevation = Motion.MoveTowards(elevation, distance < LowFlightFactor * orbitRadius ? elevationRange.X : elevationRange.Y, elevationSpeed * Clock.Step);
        FollowCourse();
    }

    // ---- course

    Vector3 ChooseGoal(Vector3 targetPosition)
    {
        var groundPosition = targetPosition with { Y = 0 };
        if (!hitTarget) return groundPosition;
        var offset = (targetPosition - node.Position) with { Y = 0 };
        float distance = offset.Length();
        if (distance < ArrivalDistance && !atCenter)
        {
            atCenter = true;
            centerTarget = groundPosition + ((-Right) with { Y = 0 }).Normalized() * orbitRadius;
        }
        unreachableDuration = !atCenter && CanOnlyCircle(targetPosition) ? unreachableDuration + Clock.Step : 0;
        if (unreachableDuration > MaxUnreachableDuration)
        {
            ClearTarget();
            return groundPosition;
        }
        if (!atCenter) return centerTarget = groundPosition + offset.Normalized() * OvershootFactor * orbitRadius;
        if (distance > ArrivalDistance * orbitRadius) ClearTarget();
        return centerTarget;
    }

    Vector3 Right => Vector3.Cross(Axis.Up, idealForward);

    /// <summary>Returns 1 at the target and 0 at <see cref="orbitRadius"/>. At the target this also holds for a radius of 0.</summary>
    float GetNearness(float distance) => distance == 0 ? 1 : 1 - Math.Clamp(distance / orbitRadius, 0, 1);

    /// <summary>Whether a position is inside her tightest turn. She could never reach it by turning.</summary>
    bool CanOnlyCircle(Vector3 position)
    {
        float turnRadius = groundSpeed / (angularSpeed * Rotations.ToRadians);
        return IsWithin(idealPosition + Right * turnRadius) || IsWithin(idealPosition - Right * turnRadius);

        bool IsWithin(Vector3 centre) => ((position - centre) with { Y = 0 }).Length() < turnRadius;
    }

    /// <summary>Aims to the right of the target, the more so the closer she is. That way she flies around it, with the target on her left.</summary>
    void Steer(Vector3 goal, float sideOffset)
    {
        var direction = (goal - idealPosition).Normalized();
        var aim = goal + sideOffset * Vector3.Cross(Axis.Up, direction);
        if (Vector3.Dot(Right, direction) < 0) aim += sideOffset * Right;
        idealForward = TurnTowards(idealForward, (aim - idealPosition).Normalized(), angularSpeed * Clock.Step);
    }

    /// <summary>Turns horizontally if the two directions are opposite.</summary>
    static Vector3 TurnTowards(Vector3 from, Vector3 to, float degrees)
    {
        float angle = Rotations.Angle(from, to);
        if (angle == 0) return from;
        var axis = Vector3.Cross(from, to).Normalized();
        return Rotations.FromAxisAngle(axis == default ? Axis.Up : axis, MathF.Min(angle, degrees)).Rotate(from);
    }

    // ---- body

    void FollowCourse()
    {
        node.Position = Maths.DampedSpring(node.Position, idealPosition + Axis.Up * elevation, ref positionVelocity, smoothTime, float.PositiveInfinity, Clock.Step);
        if (Rotations.LookRotation(node.Position - lastPosition) is { } rotation) node.Rotation = rotation;
        var angles = node.LocalEuler;
        roll = rollMultiplier * Rotations.DeltaAngle(lastEulers.Y, angles.Y);
        node.LocalEuler = angles with { Z = roll };
        lastPosition = node.Position;
        lastForward = node.Forward;
        lastEulers = node.LocalEuler;
    }
}
