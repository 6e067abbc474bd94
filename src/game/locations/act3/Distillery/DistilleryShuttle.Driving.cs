namespace Clv;

// Pathfinding, steering and speed. The movement is a bicycle model: the front axle goes where its wheels point, and the rear axle follows.
public partial class DistilleryShuttle
{
    /// <summary>If the path leads further away from the target than this, in degrees, the shuttle heads for the target itself.</summary>
    const float MaxPathDeviation = 30;
    const float SteeringSmoothTime = 0.25f;
    const int MaxPredictedSteps = 7;
    /// <summary>Tolerance in metres: the shuttle's own position lies exactly on both turning circles, and must not count as a blind spot.</summary>
    const float CircleTolerance = 0.01f;
    const float StandstillSpeed = 0.1f, ArrivalDistance = 1;
    /// <summary>If the shuttle gets stuck within this distance of its target, in metres, it counts as arrived.</summary>
    const float AcceptableDistance = 5;

    public int driveDirection = 1;
    /// <summary>In metres per second, negative in reverse.</summary>
    public float speed;
    /// <summary>Current and intended angle of the front wheels in degrees, positive to the right, and the current change per second.</summary>
    public float steeringAngle, idealSteeringAngle, steeringVelocity;
    public float travelDistance;
    public bool idling = true;
    /// <summary>In metres. Negative: backwards.</summary>
    public float distanceToTarget;
    /// <summary>The requested target, and the position that the shuttle is steering for.</summary>
    public Vector3 inputPosition, targetPosition;
    public Spline spline;
    /// <summary>Distance to the edges of the navigation mesh in metres, infinite if they are out of reach or ignored.</summary>
    public float clearanceLeft, clearanceRight, clearanceFront, clearanceBack;
    public bool ignoreClearance;
    public bool forceReverse, hardBreak;
    public bool backingUpForTurn;
    public Vector3 backupStartPosition;
    int forcedDirection;
    Vector3 forcedDirectionStart;
    public float accelerationVelocity, accelerationVelocityTarget;
    public float jamWorkaroundTime;

    public bool canTurnLeft => clearanceLeft > TurningClearance;
    public bool canTurnRight => clearanceRight > TurningClearance;
    float TurningClearance => 2 * turnRadius - axleExtent;

    Vector3 Position => node.Position;
    Vector3 LeftCircleCentre => Position - node.Right * turnRadius;
    Vector3 RightCircleCentre => Position + node.Right * turnRadius;

    void MeasureClearance()
    {
        clearanceLeft = clearanceRight = clearanceFront = clearanceBack = float.PositiveInfinity;
        if (ignoreClearance) return;
        clearanceRight = GetEdgeDistance(node.Right, 2 * turnRadius);
        clearanceLeft = GetEdgeDistance(-node.Right, 2 * turnRadius);
        clearanceFront = GetEdgeDistance(node.Forward, turnRadius + wheelExtent);
        clearanceBack = GetEdgeDistance(-node.Forward, turnRadius + wheelExtent);

        float GetEdgeDistance(Vector3 direction, float maxDistance) => Navigation.Raycast(Position, Position + direction * maxDistance, out var edge) ? edge.Distance : float.PositiveInfinity;
    }

    // ---- blind spots

    public bool InBlindSpot(Vector3 p) => MathF.Min(Vector3.Distance(p, LeftCircleCentre), Vector3.Distance(p, RightCircleCentre)) < turnRadius - CircleTolerance;

    /// <summary>Moves a position out of the turning circles.</summary>
    public Vector3 Deblind(Vector3 p)
    {
        foreach (var circleCentre in (ReadOnlySpan<Vector3>)[LeftCircleCentre, RightCircleCentre])
            if (Vector3.Distance(p, circleCentre) < turnRadius) p = circleCentre + (p - circleCentre).Normalized() * (turnRadius + 0.1f);
        return p;
    }

    /// <summary>Returns the direction of the path, or of the target if the path leads too far away from it.</summary>
    public Vector3 GetHeading()
    {
        var direction = (targetPosition - Position).Normalized();
        if (spline == null) return direction;
        var tangent = spline.Tangent(1f / Math.Max(agent.Corners.Count, 1));
        return direction == default || tangent == default || Rotations.Angle(direction, tangent) <= MaxPathDeviation ? tangent : direction;
    }

    void UpdateTarget()
    {
        agent.destination = inputPosition;
        var corners = agent.Corners;
        spline = corners.Count > 1 ? new Spline([.. corners]) : null;
        targetPosition = agent.SteeringTarget;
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
    bool IsTooFarToReverse => !forceReverse && Vector3.Distance(Position, inputPosition) > reverseDistance;

    void ChooseDirection()
    {
        float headingAngle = Rotations.Angle(GetHeading(), node.Forward), absoluteSpeed = MathF.Abs(speed);
        driveDirection = headingAngle < 180 - reverseAngle || IsTooFarToReverse ? 1 : -1;
        if (backingUpForTurn && Vector3.Distance(Position, backupStartPosition) < turnRadius) driveDirection = -1;
        if (speed > 0 && clearanceFront - wheelExtent < MathF.Max(4 * stoppingDistance, absoluteSpeed)) ForceDirection(-1);
        if (speed < 0 && clearanceBack - wheelExtent < MathF.Max(stoppingDistance, absoluteSpeed)) ForceDirection(1);
        if (forcedDirection != 0 && Vector3.Distance(Position, forcedDirectionStart) < turnRadius) driveDirection = forcedDirection;
        else forcedDirection = 0;
        if (speed > 1 && driveDirection < 0 && accelerationVelocityTarget < 0) hardBreak = true;
        if (accelerationVelocity > 0 && absoluteSpeed < cautiousSpeed) hardBreak = false;
    }

    /// <summary>Changes the direction at an edge and keeps it for some metres: otherwise the shuttle would alternate between both directions there.</summary>
    void ForceDirection(int direction)
    {
        hardBreak = true;
        if (forcedDirection == direction) return;
        (forcedDirection, forcedDirectionStart) = (direction, Position);
    }

    void UpdateDistanceToTarget()
    {
        if (!InBlindSpot(targetPosition))
        {
            distanceToTarget = agent.RemainingDistance * (Vector3.Dot(GetHeading(), node.Forward) < 0 ? -1 : 1);
            return;
        }
        var direction = targetPosition - Position;
        distanceToTarget = Vector3.Dot(direction, node.Forward);
        if (distanceToTarget < 0) distanceToTarget = Vector3.Dot(direction, node.Right) > turnRadius ? -distanceToTarget : 0;
    }

    // ---- steering

    void Steer()
    {
        float targetAngle = MathF.Abs(distanceToTarget) < wheelExtent ? steeringAngle : GetTargetSteeringAngle();
        float maxChange = 2 * maxSteeringAngle * Clock.Delta;
        idealSteeringAngle = Motion.MoveTowards(idealSteeringAngle, targetAngle, maxChange);
        steeringAngle = Maths.DampedSpring(steeringAngle, idealSteeringAngle, ref steeringVelocity, SteeringSmoothTime);
    }

    float GetTargetSteeringAngle()
    {
        Vector3 forward = Flatten(node.Forward), right = Flatten(node.Right), heading = Flatten(GetHeading()), targetDirection = Flatten(agent.destination - Position);
        if (speed < 0 && (Rotations.Angle(forward, targetDirection) < 180 - reverseAngle || IsTooFarToReverse))
        {
            // Back out of a narrow space first, so that the next attempt to turn succeeds.
            if (!backingUpForTurn) backupStartPosition = Position;
            backingUpForTurn = true;
            bool isTargetLeft = Vector3.Dot(right, targetDirection) < 0, turnsForward = speed > -1 && accelerationVelocityTarget > 0;
            return isTargetLeft == turnsForward ? -maxSteeringAngle : maxSteeringAngle;
        }
        backingUpForTurn = false;
        int side = Vector3.Dot(right, heading) < 0 ? -1 : 1;
        if (Vector3.Dot(forward, heading) < 0) side = !canTurnRight ? -1 : !canTurnLeft ? 1 : side;
        return side * MathF.Min(Rotations.Angle(heading, driveDirection < 1 ? -forward : forward), maxSteeringAngle);

        static Vector3 Flatten(Vector3 v) => (v with { Y = 0 }).Normalized();
    }

    // ---- speed

    void UpdateSpeed()
    {
        bool wasIdling = idling;
        accelerationVelocityTarget = 0;
        float remainingDistance = driveDirection >= 1 && MathF.Abs(distanceToTarget) > wheelExtent ? MathF.Abs(distanceToTarget) : distanceToTarget;
        idling = MathF.Abs(remainingDistance) < minSpeed && MathF.Abs(speed) < minSpeed;
        if (idling)
        {
            hardBreak = false;
            speed = 0;
        }
        else
        {
            float steeringFraction = Math.Clamp(MathF.Abs(steeringAngle) / maxSteeringAngle, 0, 1);
            float speedLimit = (speed < 0 ? maxSpeedReverse : maxSpeed) * (1 - 0.5f * steeringFraction);
            accelerationVelocityTarget = PredictRemainingDistance(remainingDistance) < speed ? -acceleration : acceleration;
            speed = MathF.Max(MathF.Min(speedLimit, speed + Clock.Delta * accelerationVelocityTarget), -speedLimit);
        }
        if (hardBreak) speed = Motion.MoveTowards(speed, 0, Clock.Delta * acceleration);
        accelerationVelocity = Motion.MoveTowards(accelerationVelocity, accelerationVelocityTarget, 4 * Clock.Delta);
        hardBreak = false;
        if (idling != wasIdling) EventManager.TriggerEvent(idling ? "shuttle-stopped-moving" : "shuttle-started-moving");
    }

    /// <summary>Estimates the distance that would remain if the shuttle braked from now on.</summary>
    float PredictRemainingDistance(float remainingDistance)
    {
        int sign = distanceToTarget < 0 ? -1 : 1;
        float predictedSpeed = MathF.Abs(speed) * sign;
        for (int i = 0; i < MaxPredictedSteps && MathF.Abs(predictedSpeed) > stoppingDistance; i++)
        {
            predictedSpeed -= sign * acceleration;
            float nextDistance = remainingDistance - predictedSpeed;
            bool hasPassedTarget = nextDistance < 0 != remainingDistance < 0;
            remainingDistance = nextDistance;
            if (hasPassedTarget) break;
        }
        return remainingDistance;
    }

    void Drive()
    {
        if (!idling)
        {
            float step = speed * Clock.Delta, wheelbase = 2 * wheelExtent, steeringRadians = steeringAngle * Rotations.ToRadians;
            var frontWheelRotation = (Rotations.LookRotation(node.Forward) ?? node.Rotation) * Rotations.FromAxisAngle(Axis.Up, steeringAngle);
            float a = (wheelbase - step) * MathF.Cos(steeringRadians);
            float advance = MathF.Sqrt(step * (2 * wheelbase - step) + a * a) - a;
            var frontAxle = Position + node.Forward * wheelExtent + frontWheelRotation.Rotate(Axis.Forward) * advance;
            var backAxle = Position - node.Forward * (wheelExtent - step);
            var nextPosition = (frontAxle + backAxle) / 2;
            travelDistance += MathF.Sign(speed) * Vector3.Distance(nextPosition, Position);
            node.Position = nextPosition;
            node.Forward = (frontAxle - backAxle).Normalized();
        }
        RotateWheels();
        PoseBody();
    }

    // ---- recovery

    /// <summary>Ends the drive if the shuttle has stopped short of its target, or gets stuck near it. If it remains stuck further away, it is put back onto the road, and the passengers stand beside it.</summary>
    void RecoverFromJam()
    {
        bool isStuck = agent.RemainingDistance > ArrivalDistance && MathF.Abs(speed) < StandstillSpeed;
        jamWorkaroundTime = isStuck ? jamWorkaroundTime + Clock.Delta : 0;
        if (jamWorkaroundTime > 1 && (idling || agent.RemainingDistance < AcceptableDistance))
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
