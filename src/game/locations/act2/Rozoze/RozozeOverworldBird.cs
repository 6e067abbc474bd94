namespace Clv;

/// <summary>Rozoze over the county. She keeps to a course at ground level, and her body follows it as high as she flies, late and softly, and leans into its turns.
/// A place that was pointed out to her she flies over once, and then beside it in circles, so that it lies on their edge.</summary>
public class RozozeOverworldBird : VexelBehavior
{
    /// <summary>So near to a place she has flown over it.</summary>
    const float Over = 0.25f;
    /// <summary>In orbits: where she aims beyond a place, and from where on she flies low.</summary>
    const float Beyond = 4, Near = 3;
    /// <summary>Seconds.</summary>
    const float Patience = 2;
    /// <summary>Radians a second.</summary>
    const float Beat = 3.75f;

    public static RozozeOverworldBird main;

    /// <summary>The point that she steers by.</summary>
    public Node target;
    public float groundSpeed = 1, elevationSpeed = 1, orbitRadius = 1, smoothTime = 1;
    /// <summary>Degrees a second.</summary>
    public float angularSpeed = 45;
    /// <summary>Degrees for each degree that she turns in one step.</summary>
    public float rollMultiplier = 1;
    /// <summary>How high near the goal, and how high on the way.</summary>
    public Vector2 elevationRange = new(1, 2);
    public Node wings;

    public Vector3 idealPosition, idealForward, positionVelocity, lastPosition, lastForward, lastEulers, centerTarget;
    public float elevation, roll;
    /// <summary>1 at the goal, 0 from one orbit away on.</summary>
    public float orbitFactor;
    /// <summary>She is on her way to a place; she has been over it, and circles beside it.</summary>
    public bool hitTarget, atCenter;

    /// <summary>Seconds for which she has only been going round a place that she was to fly over.</summary>
    float besideFor;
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

    /// <summary>Somebody has put her elsewhere.</summary>
    public void SetLastProperties()
    {
        lastPosition = node.Position + Axis.Up * elevation;
        idealPosition = node.Position;
    }

    protected override void Update()
    {
        if (wingRenderer == null) return;
        float beat = Clock.Cycle(Beat, MathF.Tau);
        foreach (var material in wingRenderer.Materials) material.Set("_WingTime", beat);
    }

    protected override void PhysicsStep()
    {
        var place = target.Position;
        var goal = Goal(place);
        float distance = Vector3.Distance(idealPosition, goal), near = Nearness(distance);
        orbitFactor = atCenter ? Nearness(Vector3.Distance(idealPosition, place)) : near;
        Steer(goal, near * orbitRadius);
        idealPosition += idealForward * groundSpeed * Clock.Step;
        elevation = Motion.MoveTowards(elevation, distance < Near * orbitRadius ? elevationRange.X : elevationRange.Y, elevationSpeed * Clock.Step);
        Follow();
    }

    // ---- the course

    Vector3 Goal(Vector3 place)
    {
        var ground = place with { Y = 0 };
        if (!hitTarget) return ground;
        var away = (place - node.Position) with { Y = 0 };
        float distance = away.Length();
        if (distance < Over && !atCenter)
        {
            atCenter = true;
            centerTarget = ground + ((-Right) with { Y = 0 }).Normalized() * orbitRadius;
        }
        besideFor = !atCenter && CanOnlyCircle(place) ? besideFor + Clock.Step : 0;
        if (besideFor > Patience)
        {
            ClearTarget();
            return ground;
        }
        if (!atCenter) return centerTarget = ground + away.Normalized() * Beyond * orbitRadius;
        if (distance > Over * orbitRadius) ClearTarget();
        return centerTarget;
    }

    Vector3 Right => Vector3.Cross(Axis.Up, idealForward);

    /// <summary>1 at the goal itself, also where an orbit has no width.</summary>
    float Nearness(float distance) => distance == 0 ? 1 : 1 - Math.Clamp(distance / orbitRadius, 0, 1);

    /// <summary>What lies within her tightest turn she never gets to, however long she turns.</summary>
    bool CanOnlyCircle(Vector3 place)
    {
        float turn = groundSpeed / (angularSpeed * Rotations.ToRadians);
        return IsWithin(idealPosition + Right * turn) || IsWithin(idealPosition - Right * turn);

        bool IsWithin(Vector3 centre) => ((place - centre) with { Y = 0 }).Length() < turn;
    }

    /// <summary>The nearer she is, the further beside the goal she aims, and so flies around it with the goal on her left.</summary>
    void Steer(Vector3 goal, float beside)
    {
        var way = (goal - idealPosition).Normalized();
        var aim = goal + beside * Vector3.Cross(Axis.Up, way);
        if (Vector3.Dot(Right, way) < 0) aim += beside * Right;
        idealForward = TurnTowards(idealForward, (aim - idealPosition).Normalized(), angularSpeed * Clock.Step);
    }

    /// <summary>She turns about on a level course, whatever lies behind her.</summary>
    static Vector3 TurnTowards(Vector3 from, Vector3 to, float degrees)
    {
        float angle = Rotations.Angle(from, to);
        if (angle == 0) return from;
        var axis = Vector3.Cross(from, to).Normalized();
        return Rotations.FromAxisAngle(axis == default ? Axis.Up : axis, MathF.Min(angle, degrees)).Rotate(from);
    }

    // ---- what one sees of her

    void Follow()
    {
        node.Position = Maths.DampedSpring(node.Position, idealPosition + Axis.Up * elevation, ref positionVelocity, smoothTime, float.PositiveInfinity, Clock.Step);
        if (Rotations.LookRotation(node.Position - lastPosition) is { } ahead) node.Rotation = ahead;
        var angles = node.LocalEuler;
        roll = rollMultiplier * Rotations.DeltaAngle(lastEulers.Y, angles.Y);
        node.LocalEuler = angles with { Z = roll };
        lastPosition = node.Position;
        lastForward = node.Forward;
        lastEulers = node.LocalEuler;
    }
}
