namespace Clv;

// Turns a character that stops sideways to the camera until it stands diagonally, and moves it along with platforms.
public partial class CharacterPlatformMovement
{
    /// <summary>Speed at which the character's offset after a change of platform disappears, in metres per second.</summary>
    const float PlatformCatchUpSpeed = 4;
    /// <summary>Maximum distance to the navigation mesh after a change of platform, in metres.</summary>
    const float MaxGroundDistance = 10;
    /// <summary>Remaining distance at which the character is about to arrive, in metres.</summary>
    const float ArrivalDistance = 1;

    public bool autoRotate = true;
    /// <summary>Disabled while the stick controls the character.</summary>
    public bool autoRotateEnabled = true;
    public float autoRotateThreshold = 1;
    /// <summary>The viewpoint that the rotation depends on. If not set, the main camera is used.</summary>
    public Node autoRotateTransform;
    public float rotationTime;
    public Quaternion startRotation, endRotation;

    /// <summary>Whether the character moves along with platforms. Set automatically for characters that have a <see cref="platform"/> and start on one.</summary>
    public bool usePlatforms;
    public Platform platform;
    public Collider platformCollider;
    public Vector3 platformDelta;

    protected override void LateUpdate()
    {
        var a = agent;
        if (a.IsActiveAndEnabled && autoRotate && autoRotateEnabled && !a.IsOnLink) UpdateIdleRotation();
        else a.turnsNode = true;
        if (usePlatforms) UpdatePlatform();
    }

    Node Viewer => autoRotateTransform.OrNull() ?? Cameras.Main?.node;

    /// <summary>Returns the direction in which the character should face: with automatic rotation, diagonal to the camera if the requested direction is sideways.</summary>
    public virtual Vector3 AutoRotateDirection(Vector3 a)
    {
        a = (a with { Y = 0 }).Normalized();
        return autoRotate && autoRotateEnabled && FindDiagonalFacing(a) is { } diagonal ? diagonal : a;
    }

    /// <summary>Returns the nearest diagonal if the character faces sideways to the viewer, otherwise null.</summary>
    Vector3? FindDiagonalFacing(Vector3 facing)
    {
        if (Viewer is not { } viewer) return null;
        var towardsViewer = (-viewer.Forward with { Y = 0 }).Normalized();
        if (Rotations.Angle(facing, towardsViewer) is not (> 45 and < 135)) return null;
        var viewerFacing = viewer.DirectionToLocal(facing);
        viewerFacing = new Vector3(viewerFacing.X < 0 ? -1 : 1, viewerFacing.Y, viewerFacing.Z < 0 ? -1 : 1);
        return viewer.DirectionToWorld(viewerFacing.Normalized()) with { Y = 0 };
    }

    public virtual void UpdateIdleRotation()
    {
        var a = agent;
        // Characters also slow down to turn towards a new path, and then have to face it.
        if (dampedSpeed <= 0.01f || dampedSpeed >= autoRotateThreshold || a.RemainingDistance >= ArrivalDistance)
        {
            a.turnsNode = true;
            return;
        }
        // Only while slowing down: a character that starts to walk has to turn towards its path.
        if (a.turnsNode && dampedSpeedVelocity < 0) StartIdleRotation(a);
        if (a.turnsNode) return;
        rotationTime = Motion.MoveTowards(rotationTime, 1, 4 * Clock.Delta);
        a.node.Rotation = Quaternion.Lerp(startRotation, endRotation, Lerp.EaseIn(0, 1, rotationTime));
    }

    void StartIdleRotation(NavAgent a)
    {
        var currentPlatform = platform.OrNull();
        var facing = currentPlatform?.DirectionToPlatformSpace(a.node.Forward) ?? a.node.Forward;
        if (FindDiagonalFacing((facing with { Y = 0 }).Normalized()) is not { } diagonal) return;
        rotationTime = 0;
        startRotation = a.node.Rotation;
        endRotation = Rotations.LookRotation(currentPlatform?.DirectionToNavigationSpace(diagonal) ?? diagonal) ?? startRotation;
        a.turnsNode = false;
    }

    public virtual Platform FindPlatform()
    {
        if (PlatformGround.Below(node.Position, out var collider) is not { } ground) return null;
        platformCollider = collider;
        return platform = ground.platform;
    }

    public virtual void UpdatePlatform()
    {
        var previousPlatform = platform.OrNull();
        var a = agent;
        if (PlatformGround.Below(node.Position, out var collider) is { } ground && collider != platformCollider && ground.platform != platform)
        {
            previousPlatform?.TransferTransform(ground.platform, a.node);
            if (Navigation.FindNearest(a.node.Position, out var hit, MaxGroundDistance, a.areaMask)) a.node.Position = hit.Point;
            platform = ground.platform;
            platformCollider = collider;
        }
        if (!platform.Exists())
        {
            platformDelta = default;
            return;
        }
        var platformPosition = platform.PointToPlatformSpace(a.node.Position);
        if (platform != previousPlatform) platformDelta = platformPosition - node.Position;
        float remainingDistance = platformDelta.Length(), step = PlatformCatchUpSpeed * Clock.Delta;
        platformDelta = remainingDistance <= step ? default : platformDelta * (1 - step / remainingDistance);
        node.Position = platformPosition - platformDelta;
        var forward = platform.DirectionToPlatformSpace(a.node.Forward);
        node.Rotation = (platform.lockUpAxis
            ? Rotations.LookRotation(GeometryUtils.Orthogonal(forward))
            : Rotations.LookRotation(forward, platform.DirectionToPlatformSpace(a.node.Up))) ?? node.Rotation;
    }
}
