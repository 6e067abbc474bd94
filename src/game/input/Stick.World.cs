namespace Clv;

// Moves the marker ahead of the character, along walls and around obstacles.
public partial class Stick
{
    /// <summary>Value of <see cref="Marker.id"/> while the stick moves the marker.</summary>
    public const int MarkerId = 8;
    /// <summary>The stick points at least as far ahead as the character walks in this time, in seconds.</summary>
    const float CoastDuration = 0.25f;
    /// <summary>Speed at which the character turns along a wall or obstacle, in degrees per second.</summary>
    const float TurnSpeed = 90;

    public bool obstacleCollision = true, wallCollision = true;
    /// <summary>Layers of obstacles, and of hints that lead the stick: by default 14. The screen modes ignore these layers.</summary>
    public int obstacleMask = 0x4000;
    public float obstacleBuffer = 0.1f;
    public float obstacleStepHeight = 0.1f;
    public float sampleDistance = 10;
    /// <summary>Also searches for ground half an agent's height above and below.</summary>
    public bool fallbackSlopeSample;

    static readonly NavPath wallPath = new();

    /// <summary>Restores automatic rotation and running, which the stick limits.</summary>
    static void RestoreFreeMovement(CharacterPlatformMovement platform)
    {
        if (platform == null) return;
        platform.autoRotateEnabled = true;
        platform.gamepadMobilityFactor = 1;
    }

    /// <summary>The character walks until the stick is pushed half way. Beyond that, its speed increases with the deflection.</summary>
    void UpdateMobility(CharacterPlatformMovement platform)
    {
        if (atRest) RestoreFreeMovement(platform);
        else if (platform != null)
        {
            platform.autoRotateEnabled = false;
            platform.gamepadMobilityFactor = Lerp.Linear(0, 1, offsetLast.Length(), 0.5f, 0.5f);
        }
    }

    public void UpdateWorldMarker()
    {
        var marker = Marker.main;
        var agent = marker.follower;
        var platform = marker.platform.OrNull();
        var velocity = NavMeshUtils.GetVelocity(agent);
        float speed = velocity.Length();
        if (marker.locked || atRest && velocity == default)
        {
            RestoreFreeMovement(platform);
            return;
        }

        var cameraHeading = GetCameraHeading(platform);
        origin = agent.node.Position;
        float pushAmount = offsetInput.LengthSquared(), coastDistance = CoastDuration * speed;
        offset = offsetInput.Normalized() * MathF.Max(coastDistance, pushAmount * marker.followerMaxSpeed);
        var stickOffset = cameraHeading.Rotate(new Vector3(offset.X, 0, offset.Y));
        direction = cameraHeading.Rotate(new Vector3(offsetLast.X, 0, offsetLast.Y)).Normalized();
        UpdateMobility(platform);

        var rayOrigin = origin + Axis.Up * obstacleStepHeight;
        var facing = direction != default ? direction : velocity.Normalized();
        bool isBlocked = obstacleCollision && facing != default && Physics.Raycast(rayOrigin, facing, out _, agent.radius + 0.1f, obstacleMask);
        if (isBlocked && atRest && marker.id == MarkerId) marker.Stop(true, default, 0);
        if (atRest) return;

        int mask = agent.areaMask & ~marker.mask;
        if (!TryFindGround(agent, origin + (stopped ? direction * coastDistance : stickOffset), mask, out var target)) return;
        if (wallCollision) target = SlideAlongWalls(marker, target, stickOffset, pushAmount, mask);
        if (obstacleCollision && facing != default) target = SlideAlongObstacles(marker, target, stickOffset, facing, pushAmount);
        MoveMarker(marker, target, isBlocked);
    }

    /// <summary>Returns the rotation from the stick to the ground: up is away from the camera.</summary>
    static Quaternion GetCameraHeading(CharacterPlatformMovement platform)
    {
        var camera = Camera.Main.node;
        var cameraRotation = Rotations.LookRotation(GeometryUtils.Orthogonal(camera.Forward, Axis.Up)) ?? camera.Rotation;
        return platform?.platform.OrNull() is { } currentPlatform ? currentPlatform.RotationToNavigationSpace(cameraRotation) : cameraRotation;
    }

    bool TryFindGround(NavAgent agent, Vector3 searchPoint, int mask, out Vector3 ground)
    {
        ground = default;
        if (!Navigation.FindNearest(searchPoint, out var hit, sampleDistance, mask))
        {
            var halfHeight = Axis.Up * (agent.height / 2);
            if (!fallbackSlopeSample) return false;
            if (!Navigation.FindNearest(searchPoint + halfHeight, out hit, sampleDistance, mask) && !Navigation.FindNearest(searchPoint - halfHeight, out hit, sampleDistance, mask)) return false;
        }
        ground = hit.Point;
        return true;
    }

    /// <summary>Stops at a wall, slides along it, or walks around it if the stick is fully pushed.</summary>
    Vector3 SlideAlongWalls(Marker marker, Vector3 target, Vector3 stickOffset, float pushAmount, int mask)
    {
        var agent = marker.follower;
        var stepOffset = Axis.Up * obstacleStepHeight;
        if (!Navigation.Raycast(origin + stepOffset, target + stepOffset + direction * 0.1f, out var edge, mask)) return target;
        if (Navigation.FindPath(origin, target, wallPath, mask) && wallPath.IsComplete && wallPath.Corners.Count >= 2)
        {
            var pathDirection = (wallPath.Corners[1] - origin).Normalized();
            // Walk around the wall only if the first step does not lead back. A step to the side is allowed, because notches in the edge require it.
            if (Rotations.Angle(direction, pathDirection) > 105 || pushAmount < 0.95f) target = edge.Point;
        }
        var wallNormal = edge.Normal;
        if (!moving || wallNormal == default || Vector3.Distance(origin, target) >= agent.radius) return target;

        var slideOffset = GetSlideOffset(stickOffset, wallNormal, pushAmount);
        var slideTarget = GeometryUtils.ProjectOntoPlane(target + slideOffset, target, wallNormal);
        if (Navigation.Raycast(target, slideTarget, out var nextEdge, mask))
        {
            slideTarget = nextEdge.Point;
            wallNormal = (wallNormal + nextEdge.Normal) / 2;
        }
        TurnTowards(marker, slideOffset);
        return slideTarget - wallNormal * 0.01f;
    }

    /// <summary>Moves to a hint, or slides along any other obstacle.</summary>
    Vector3 SlideAlongObstacles(Marker marker, Vector3 target, Vector3 stickOffset, Vector3 facing, float pushAmount)
    {
        float radius = marker.follower.radius;
        var rayOrigin = origin + Axis.Up * obstacleStepHeight;
        float rayLength = MathF.Max(radius + obstacleBuffer, Vector3.Distance(origin, target));
        if (!Physics.Raycast(rayOrigin - facing * 0.001f, facing, out var hit, rayLength, obstacleMask)) return target;
        if (hit.Node.tag == "GamepadHint") return hit.Node.Position;

        var obstacleNormal = GeometryUtils.Orthogonal(hit.Normal, Axis.Up);
        var slideOffset = GetSlideOffset(stickOffset, obstacleNormal, pushAmount);
        var slideTarget = GeometryUtils.ProjectOntoPlane(hit.Point + slideOffset, hit.Point, obstacleNormal);
        var slideDirection = (slideTarget - hit.Point).Normalized();
        TurnTowards(marker, slideOffset);
        if (Physics.Raycast(hit.Point + hit.Normal * radius, slideDirection, out var nextHit, radius * 2, obstacleMask)) return nextHit.Point + nextHit.Normal * (radius + 0.01f);
        return slideTarget + obstacleNormal * (radius + 0.01f);
    }

    static Vector3 GetSlideOffset(Vector3 stickOffset, Vector3 normal, float pushAmount) => MathF.Min(pushAmount, 1) * (stickOffset + normal) - normal;

    static void TurnTowards(Marker marker, Vector3 slideOffset)
    {
        var agent = marker.follower.node;
        if (Rotations.LookRotation(GeometryUtils.Orthogonal(slideOffset, marker.followerUp), marker.followerUp) is { } slideRotation)
            agent.Rotation = Rotations.RotateTowards(agent.Rotation, slideRotation, TurnSpeed * Clock.Delta);
    }

    void MoveMarker(Marker marker, Vector3 target, bool isBlocked)
    {
        // Other code may have moved the marker in the meantime.
        if (started || moving && marker.id != MarkerId) marker.Lift(false, MarkerId);
        else if (moving) marker.Move(target, false, true, MarkerId);
        else if (isBlocked) marker.Stop(true, default, MarkerId);
        else
        {
            marker.Move(target, false, true, MarkerId);
            marker.Drop(true, false, MarkerId);
        }
    }
}
