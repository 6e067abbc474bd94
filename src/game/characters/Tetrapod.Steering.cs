namespace Clv;

// Chooses speed and turns along the path of the agent.
public partial class Tetrapod
{
    /// <summary>Remaining distance at which the animal may stop, in metres.</summary>
    const float StopDistance = 0.25f;
    /// <summary>Time after which a move without a path is given up, in seconds.</summary>
    const float PanicDelay = 1;

    public SphereCollider obstacle;
    /// <summary>Direction around the obstacle.</summary>
    public Vector2 obstacleTangent;
    /// <summary>Weight of <see cref="obstacleTangent"/>, from 0 to 1.</summary>
    public float obstacleBlend;

    public float maxSpeed;
    /// <summary>Angle to the wanted heading, in degrees.</summary>
    public float deltaTarget;
    /// <summary>How sharply the animal turns, from -1 to 1.</summary>
    public float deltaEased;
    /// <summary>Change of the turn's sharpness per second.</summary>
    public float deflection;
    public float lastDeflection;
    /// <summary>Turn radius at the current speed, in metres.</summary>
    public float turnRadius;
    /// <summary>Turn radius at the maximum speed, in metres.</summary>
    public float maxTurnRadius;
    /// <summary>Turn radius for which the walls leave enough space, in metres.</summary>
    public float safeTurnRadius;
    public float speedVelocity, angularVelocity;
    public float slow, slowTarget;
    public NavHit leftWall, rightWall, frontWall, nearestWall;
    float tiltVelocity, throttleVelocity, slowVelocity, previousRemaining;

    Vector2 Facing => Vector.V2(T.Forward).Normalized();
    Vector3 PathDirection => (agent.SteeringTarget - T.Position).Normalized();

    static float Angle(Vector2 a, Vector2 b) => Rotations.Angle(new Vector3(a, 0), new Vector3(b, 0));
    static float GetHeading(Vector2 v) => MathF.Atan2(v.Y, v.X) * Rotations.ToDegrees;

    // ---- surroundings

    void UpdateSurroundings()
    {
        obstacleBlend = 0;
        if (!moving) return;
        if (Physics.Raycast(T.Position, PathDirection, out var hit, groundSpeed, 1 << ObstacleLayer)) obstacle = hit.Collider as SphereCollider;
        if (obstacle.Exists()) UpdateObstacleAvoidance(obstacle);
        if (faceTarget && Angle(Facing, Vector.V2(faceTargetPosition - T.Position)) < faceThreshold)
        {
            stopping = true;
            faceTarget = false;
            CompleteMove();
        }
        UpdateWalls();
        // On the last segment, the circle to the destination limits the speed. If the destination is directly behind, there is no such circle.
        if (agent.Corners.Count != 2) return;
        float circleRadius = GeometryUtils.CircleRadius(Vector.V2(T.Position), Vector.V2(agent.destination), Facing);
        if (circleRadius > 0) maxSpeed = MathF.Min(maxSpeed, circleRadius * agent.angularSpeed * Rotations.ToRadians);
    }

    void UpdateObstacleAvoidance(SphereCollider sphere)
    {
        var toObstacle = Vector.V2(sphere.WorldCentre - T.Position);
        float distance = toObstacle.Length(), radius = sphere.WorldRadius;
        obstacleTangent = Vector.Right(toObstacle.Normalized());
        if (Angle(obstacleTangent, Facing) > 90) obstacleTangent = -obstacleTangent;
        if (Angle(toObstacle, Facing) < 90) obstacleBlend = distance <= radius ? 1 : 1 - MathF.Min((distance - radius) / groundSpeed, 1);
    }

    void UpdateWalls()
    {
        var agentPosition = agent.nextPosition;
        Navigation.FindClosestEdge(agentPosition, out nearestWall, agent.areaMask);
        rightWall = FindWall(T.Right);
        leftWall = FindWall(-T.Right);
        frontWall = FindWall(T.Forward);
        float leftWeight = GetWeight(leftWall), rightWeight = GetWeight(rightWall), frontWeight = GetWeight(frontWall), totalWeight = leftWeight + rightWeight + frontWeight;
        maxSpeed = agent.speed;
        safeTurnRadius = float.PositiveInfinity;
        if (totalWeight <= 0) return;
        safeTurnRadius = (leftWeight * GetFreeDistance(leftWall) + rightWeight * GetFreeDistance(rightWall) + frontWeight * GetFreeDistance(frontWall)) / totalWeight;
        float turnFactor = MathF.Min(MathF.Sqrt(MathF.Sqrt(MathF.Abs(deltaTarget) / 180)), 1);
        maxSpeed = MathF.Max(maxSpeed + turnFactor * (safeTurnRadius * agent.angularSpeed * Rotations.ToRadians - maxSpeed), 1);

        NavHit FindWall(Vector3 direction) =>
            Navigation.Raycast(agentPosition, agentPosition + direction * 2 * maxTurnRadius, out var hit, agent.areaMask) ? hit : new NavHit { Distance = float.PositiveInfinity };
        // Walls parallel to the direction of movement don't matter.
        float GetWeight(NavHit wall) => wall.IsHit ? Math.Clamp(-Vector3.Dot(wall.Normal, T.Forward), 0, 1) : 0;
        float GetFreeDistance(NavHit wall) => MathF.Min(wall.Distance, maxTurnRadius);
    }

    // ---- path

    void Navigate(float dt)
    {
        Panic(dt);
        turnRadius = speed / agent.angularSpeed * Rotations.ToDegrees;
        maxTurnRadius = maxSpeed / agent.angularSpeed * Rotations.ToDegrees;
        slow = Maths.SmoothDampSnap(slow, slowTarget, ref slowVelocity, 0.5f);
        float slowFactor = 1 - Math.Clamp(slow, 0, 1) / 2;
        deflection = (MathF.Abs(deltaEased) - lastDeflection) / dt;
        lastDeflection = MathF.Abs(deltaEased);
        float desiredThrottle = 1 - MathF.Sqrt(MathF.Min(MathF.Abs(deltaTarget) / 90, 1)) + Math.Clamp(1 - speed / maxSpeed, 0, 1);
        throttle = Maths.SmoothDampSnap(throttle, Math.Clamp(slow + Math.Clamp(desiredThrottle, 0, 1), 0, 1), ref throttleVelocity, deflection < 0.1f ? 1 : 0.2f);
        // Time passes more slowly for an animal that turns or walks slowly.
        float step = slowFactor * dt * ThrottleFactor, previousSpeed = speed;

        moving = agent.HasPath;
        if (!moving) disengage = false;
        if (groundSpeed > maxStopSpeed) moving = true;
        if (moving) UpdateHeadingAndSpeed(step);
        else speed = Motion.MoveTowards(speed, 0, agent.acceleration);
        speedVelocity = (speed - previousSpeed) / step;
        groundSpeed = slowFactor * speed * ThrottleFactor;
        MoveBy(moving ? T.Forward * speed * slope * step : default);
        tilt = Maths.SmoothDampSnap(tilt, deltaEased * groundSpeed / agent.speed, ref tiltVelocity, 0.25f);
        UpdateGround();
    }

    float ThrottleFactor => 0.5f + Math.Clamp(throttle, 0, 1) / 2;

    /// <summary>Completes a move when the animal stands without a path, because a caller is waiting for it.</summary>
    void Panic(float dt)
    {
        if (destinationFunc == null || agent.HasPath || speed != 0) return;
        panicTime += dt;
        if (panicTime <= PanicDelay) return;
        if (GetTownState != null) DebugManager.Log(() => $"PANIC STATE [{GetTownState()}]", DebugMask.Cat);
        panicTime = 0;
        CompleteMove();
    }

    void UpdateHeadingAndSpeed(float step)
    {
        moveRequested = false;
        var toCorner = Vector.V2(agent.SteeringTarget - T.Position);
        float currentHeading = GetHeading(Facing), desiredHeading = toCorner.Normalized() == Vector2.Zero ? currentHeading : GetHeading(toCorner);
        if (avoidance && obstacleBlend > 0) desiredHeading += (GetHeading(obstacleTangent) - desiredHeading) * Math.Clamp((obstacleBlend + obstacleBlend * obstacleBlend) / 2, 0, 1);
        deltaTarget = stopping || hold ? 0 : Maths.DeflectionAngle(desiredHeading - currentHeading);
        int turnDirection = ChooseTurnDirection(Maths.Turn(currentHeading, desiredHeading, 0.0001f), desiredHeading - currentHeading);

        float remainingDistance = agent.RemainingDistance, approachFraction = Math.Clamp(remainingDistance / maxSpeed, 0, 1);
        float turnUrgency = MathF.Max(Math.Clamp(speed / maxSpeed, 0, 1), 1 - approachFraction);
        // When moving slowly, sharp turns are limited by the walking speed.
        float turnLimit = slowTarget == 0 || MathF.Abs(deltaTarget) < 90 ? 1 : MathF.Min(speed * Rotations.ToDegrees / (agent.radius / 2) / agent.angularSpeed, 1);
        deltaEased = Motion.MoveTowards(deltaEased, MathF.Sqrt(MathF.Abs(deltaTarget) / 180) * turnUrgency * turnDirection * turnLimit, step * agent.acceleration);
        angularVelocity = deltaEased * agent.angularSpeed;
        angularSpeed = MathF.Abs(angularVelocity);
        float heading = Maths.RotateTowards(currentHeading, desiredHeading, step * angularSpeed, Maths.Sign(deltaEased), 0.0001f) * Rotations.ToRadians;
        speed = Motion.MoveTowards(speed, stopping || hold ? 0 : MathF.Sqrt(approachFraction) * maxSpeed, step * agent.acceleration);
        T.Forward = new Vector3(MathF.Cos(heading), 0, MathF.Sin(heading));
        UpdateStopping(remainingDistance);
    }

    /// <summary>When a turn of more than 90 degrees begins near a wall, chooses the side with more space, for this frame only.</summary>
    int ChooseTurnDirection(int turnDirection, float headingChange)
    {
        if (lockTurn) lockTurn = MathF.Abs(Maths.DeflectionAngle(headingChange)) >= 90;
        else if (MathF.Abs(deltaTarget) > 90)
        {
            lockTurn = true;
            float turnDiameter = 2 * maxTurnRadius;
            if (deltaTarget > 0 && leftWall.Distance < turnDiameter && leftWall.Distance < rightWall.Distance) return -1;
            if (deltaTarget < 0 && rightWall.Distance < turnDiameter && rightWall.Distance < leftWall.Distance) return 1;
        }
        return turnDirection;
    }

    void UpdateStopping(float remainingDistance)
    {
        float arrivalDistance = StopDistance;
        if (destinationFunc != null && remainingDistance < destinationFuncThreshold) CompleteMove();
        if (destinationFunc != null) arrivalDistance = MathF.Min(destinationFuncThreshold, StopDistance);

        bool isBentTooFar = MathF.Abs(turnBend) > maxBend;
        // The animal has passed its destination or is exactly there.
        bool hasArrived = !stopping && remainingDistance < arrivalDistance && !faceTarget && groundSpeed < 1 && (remainingDistance > previousRemaining || remainingDistance == 0);
        previousRemaining = agent.RemainingDistance;
        if (isBentTooFar || hasArrived) stopping = true;
        else if (stopping && speed == 0 && !hold)
        {
            agent.ClearPath();
            stopping = false;
        }
    }

    /// <summary>Moves as far as the navigation mesh allows.</summary>
    void MoveBy(Vector3 offset)
    {
        agent.nextPosition = T.Position + offset;
        T.Position = agent.nextPosition;
    }

    void UpdateGround()
    {
        var factor = surfaceRadiusFactor;
        float radius = agent.radius * (factor.X + (factor.Y - factor.X) * Math.Clamp(normalizedGroundSpeed, 0, 1));
        try
        {
            var ground = Surface.Average(new Trs(T.Position, T.Rotation), radius, 2, 1 << FloorLayer);
            T.Position = T.Position with { Y = ground.position.Y };
            (up, forward, right) = (ground.up, ground.forward, ground.right);
            UpdateSlope();
        }
        catch (SurfaceException)
        {
            DebugUtils.Set("last-cat-fail", Clock.Time);
        }
    }

    void UpdateSlope()
    {
        slope = Vector3.Dot(T.Forward, forward);
        pitch = Rotations.Angle(T.Forward, forward);
        if (Vector3.Dot(Vector3.Cross(T.Forward, forward), T.Right) > 0) pitch = -pitch;
    }
}
