namespace Clv;

// Pathfinding, steering and speed. The movement is a bicycle model: the front axle goes where its wheels point, and the rear axle follows.
public partial class DistilleryShuttle
{
    /// <summary>If the path leads further away from the target than this, in degrees, the shuttle heads for the target itself.</summary>
    const float Stray = 30;
    const float SteeringSmoothing = 0.25f;
    const int StopPrediction = 7;
    /// <summary>Tolerance in metres: the shuttle's own position lies exactly on both turning circles, and must not count as a blind spot.</summary>
    const float Touching = 0.01f;
    const float StandsStill = 0.1f, Arrived = 1;
    /// <summary>If the shuttle gets stuck within this distance of its target, in metres, it counts as arrived.</summary>
    const float NearEnough = 5;

    public int driveDirection = 1;
    /// <summary>In metres per second, negative in reverse.</summary>
    public float speed;
    /// <summary>Current and intended angle of the front wheels in degrees, positive to the right.</summary>
    public float steeringAngle, idealSteeringAngle, steeringVelocity;
    public float travelDistance;
    public bool idling = true;
    /// <summary>In metres, negative if the target lies behind the shuttle.</summary>
    public float distanceToTarget;
    /// <summary>The requested target, and the position that the shuttle is steering for.</summary>
    public Vector3 inputPosition, targetPosition;
    public Spline spline;
    /// <summary>Distance to the edges of the navigation mesh in metres, infinite if they are out of reach.</summary>
    public float clearanceLeft, clearanceRight, clearanceFront, clearanceBack;
    public bool ignoreClearance;
    public bool forceReverse, hardBreak;
    public bool backingUpForTurn;
    public Vector3 backupStartPosition;
    int turnedBack;
    Vector3 turnedBackAt;
    public float accelerationVelocity, accelerationVelocityTarget;
    public float jamWorkaroundTime;

    public bool canTurnLeft => clearanceLeft > RoomToTurn;
    public bool canTurnRight => clearanceRight > RoomToTurn;
    float RoomToTurn => 2 * turnRadius - axleExtent;

    Vector3 Place => node.Position;
    Vector3 LeftCircle => Place - node.Right * turnRadius;
    Vector3 RightCircle => Place + node.Right * turnRadius;

    void FeelEdges()
    {
        clearanceLeft = clearanceRight = clearanceFront = clearanceBack = float.PositiveInfinity;
        if (ignoreClearance) return;
        clearanceRight = Feel(node.Right, 2 * turnRadius);
        clearanceLeft = Feel(-node.Right, 2 * turnRadius);
        clearanceFront = Feel(node.Forward, turnRadius + wheelExtent);
        clearanceBack = Feel(-node.Forward, turnRadius + wheelExtent);

        float Feel(Vector3 way, float reach) => Navigation.Raycast(Place, Place + way * reach, out var edge) ? edge.Distance : float.PositiveInfinity;
    }

    // ---- blind spots

    public bool InBlindSpot(Vector3 p) => MathF.Min(Vector3.Distance(p, LeftCircle), Vector3.Distance(p, RightCircle)) < turnRadius - Touching;

    /// <summary>Returns the nearest position outside both turning circles.</summary>
    public Vector3 Deblind(Vector3 p)
    {
        foreach (var circle in (ReadOnlySpan<Vector3>)[LeftCircle, RightCircle])
            if (Vector3.Distance(p, circle) < turnRadius) p = circle + (p - circle).Normalized() * (turnRadius + 0.1f);
        return p;
    }

    /// <summary>Returns the direction of the path, or of the target if the path leads too far away from it.</summary>
    public Vector3 GetHeading()
    {
        var way = (targetPosition - Place).Normalized();
        if (spline == null) return way;
        var tangent = spline.Tangent(1f / Math.Max(agent.corners.Count, 1));
        return way == default || tangent == default || Rotations.Angle(way, tangent) <= Stray ? tangent : way;
    }

    void FindTarget()
    {
        agent.destination = inputPosition;
        var corners = agent.corners;
        spline = corners.Count > 1 ? new Spline([.. corners]) : null;
        targetPosition = agent.steeringTarget;
        if (corners.Count > 2)
        {
            targetPosition = agent.destination;
            foreach (var corner in corners)
                if (!InBlindSpot(corner))
                {
                    targetPosition = corner;
                    break;
                }
        }
        ChooseDirection();
    }

    /// <summary>Whether the target is too far away to reach it in reverse.</summary>
    bool IsFar => !forceReverse && Vector3.Distance(Place, inputPosition) > reverseDistance;

    void ChooseDirection()
    {
        float off = Rotations.Angle(GetHeading(), node.Forward), pace = MathF.Abs(speed);
        driveDirection = off < 180 - reverseAngle || IsFar ? 1 : -1;
        if (backingUpForTurn && Vector3.Distance(Place, backupStartPosition) < turnRadius) driveDirection = -1;
        if (speed > 0 && clearanceFront - wheelExtent < MathF.Max(4 * stoppingDistance, pace)) TurnBack(-1);
        if (speed < 0 && clearanceBack - wheelExtent < MathF.Max(stoppingDistance, pace)) TurnBack(1);
        if (turnedBack != 0 && Vector3.Distance(Place, turnedBackAt) < turnRadius) driveDirection = turnedBack;
        else turnedBack = 0;
        if (speed > 1 && driveDirection < 0 && accelerationVelocityTarget < 0) hardBreak = true;
        if (accelerationVelocity > 0 && pace < cautiousSpeed) hardBreak = false;
    }

    /// <summary>Changes the direction at an edge and keeps it for some metres: otherwise the shuttle would alternate between both directions there.</summary>
    void TurnBack(int direction)
    {
        hardBreak = true;
        if (turnedBack == direction) return;
        (turnedBack, turnedBackAt) = (direction, Place);
    }

    void MeasureTarget()
    {
        if (!InBlindSpot(targetPosition))
        {
            distanceToTarget = agent.remainingDistance * (Vector3.Dot(GetHeading(), node.Forward) < 0 ? -1 : 1);
            return;
        }
        var way = targetPosition - Place;
        distanceToTarget = Vector3.Dot(way, node.Forward);
        if (distanceToTarget < 0) distanceToTarget = Vector3.Dot(way, node.Right) > turnRadius ? -distanceToTarget : 0;
    }

    // ---- steering

    void Steer()
    {
        float wanted = MathF.Abs(distanceToTarget) < wheelExtent ? steeringAngle : WantedAngle();
        float most = 2 * maxSteeringAngle * Clock.Delta;
        idealSteeringAngle = Motion.MoveTowards(idealSteeringAngle, wanted, most);
        steeringAngle = Maths.DampedSpring(steeringAngle, idealSteeringAngle, ref steeringVelocity, SteeringSmoothing);
    }

    float WantedAngle()
    {
        Vector3 ahead = Flat(node.Forward), right = Flat(node.Right), heading = Flat(GetHeading()), goal = Flat(agent.destination - Place);
        if (speed < 0 && (Rotations.Angle(ahead, goal) < 180 - reverseAngle || IsFar))
        {
            // Back out of a narrow space first, so that the next attempt to turn succeeds.
            if (!backingUpForTurn) backupStartPosition = Place;
            backingUpForTurn = true;
            bool left = Vector3.Dot(right, goal) < 0, turnsForward = speed > -1 && accelerationVelocityTarget > 0;
            return left == turnsForward ? -maxSteeringAngle : maxSteeringAngle;
        }
        backingUpForTurn = false;
        int side = Vector3.Dot(right, heading) < 0 ? -1 : 1;
        if (Vector3.Dot(ahead, heading) < 0) side = !canTurnRight ? -1 : !canTurnLeft ? 1 : side;
        return side * MathF.Min(Rotations.Angle(heading, driveDirection < 1 ? -ahead : ahead), maxSteeringAngle);

        static Vector3 Flat(Vector3 v) => (v with { Y = 0 }).Normalized();
    }

    // ---- speed

    void ChangeSpeed()
    {
        bool wasIdling = idling;
        accelerationVelocityTarget = 0;
        float left = driveDirection >= 1 && MathF.Abs(distanceToTarget) > wheelExtent ? MathF.Abs(distanceToTarget) : distanceToTarget;
        idling = MathF.Abs(left) < minSpeed && MathF.Abs(speed) < minSpeed;
        if (idling)
        {
            hardBreak = false;
            speed = 0;
        }
        else
        {
            float lockShare = Math.Clamp(MathF.Abs(steeringAngle) / maxSteeringAngle, 0, 1);
            float top = (speed < 0 ? maxSpeedReverse : maxSpeed) * (1 - 0.5f * lockShare);
            accelerationVelocityTarget = PredictStop(left) < speed ? -acceleration : acceleration;
            speed = MathF.Max(MathF.Min(top, speed + Clock.Delta * accelerationVelocityTarget), -top);
        }
        if (hardBreak) speed = Motion.MoveTowards(speed, 0, Clock.Delta * acceleration);
        accelerationVelocity = Motion.MoveTowards(accelerationVelocity, accelerationVelocityTarget, 4 * Clock.Delta);
        hardBreak = false;
        if (idling != wasIdling) EventManager.TriggerEvent(idling ? "shuttle-stopped-moving" : "shuttle-started-moving");
    }

    /// <summary>Returns the distance that would remain if the shuttle braked from now on.</summary>
    float PredictStop(float left)
    {
        int sign = distanceToTarget < 0 ? -1 : 1;
        float pace = MathF.Abs(speed) * sign;
        for (int i = 0; i < StopPrediction && MathF.Abs(pace) > stoppingDistance; i++)
        {
            pace -= sign * acceleration;
            float next = left - pace;
            bool passed = next < 0 != left < 0;
            left = next;
            if (passed) break;
        }
        return left;
    }

    void Drive()
    {
        if (!idling)
        {
            float step = speed * Clock.Delta, length = 2 * wheelExtent, angle = steeringAngle * Rotations.ToRadians;
            var wheels = (Rotations.LookRotation(node.Forward) ?? node.Rotation) * Rotations.FromAxisAngle(Axis.Up, steeringAngle);
            float a = (length - step) * MathF.Cos(angle);
            float advance = MathF.Sqrt(step * (2 * length - step) + a * a) - a;
            var front = Place + node.Forward * wheelExtent + wheels.Rotate(Axis.Forward) * advance;
            var back = Place - node.Forward * (wheelExtent - step);
            var next = (front + back) / 2;
            travelDistance += MathF.Sign(speed) * Vector3.Distance(next, Place);
            node.Position = next;
            node.Forward = (front - back).Normalized();
        }
        TurnWheels();
        PoseBody();
    }

    // ---- recovery

    /// <summary>Ends the drive if the shuttle gets stuck near its target. If it remains stuck further away, it is put back onto the road, and the passengers stand beside it.</summary>
    void HelpOut()
    {
        bool stuck = agent.remainingDistance > Arrived && MathF.Abs(speed) < StandsStill;
        jamWorkaroundTime = stuck ? jamWorkaroundTime + Clock.Delta : 0;
        if (jamWorkaroundTime > 1 && (idling || agent.remainingDistance < NearEnough))
        {
            jamWorkaroundTime = 0;
            speed = 0;
            Reset();
        }
        if (jamWorkaroundTime <= jamWorkaroundTimeout) return;
        jamWorkaroundTime = 0;
        if (DistilleryShuttleWaypoint.GetClosestWaypoint() is { } waypoint) WarpTo(waypoint.node.Position, waypoint.node.Rotation);
        EventManager.TriggerEvent("shuttle-hard-reset");
    }
}
