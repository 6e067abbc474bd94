namespace Clv;

// Comes to rest in a three-quarter view, and rides on what moves.
public partial class CharacterPlatformMovement
{
    /// <summary>Metres a second at which a change of platform is made up for.</summary>
    const float CatchUp = 4;
    const float GroundReach = 10;
    /// <summary>Metres from which on somebody is about to arrive.</summary>
    const float LastSteps = 1;

    public bool autoRotate = true;
    /// <summary>A second switch, for the stick.</summary>
    public bool autoRotateEnabled = true;
    public float autoRotateThreshold = 1;
    /// <summary>From where the character is seen; the main camera when none is named.</summary>
    public Node autoRotateTransform;
    public float rotationTime;
    public Quaternion startRotation, endRotation;

    /// <summary>Rides on moving platforms; set for who starts on one.</summary>
    public bool usePlatforms;
    public Platform platform;
    public Collider platformCollider;
    public Vector3 platformDelta;

    protected override void LateUpdate()
    {
        var a = agent;
        if (a.IsActiveAndEnabled && autoRotate && autoRotateEnabled && !a.isOnLink) UpdateIdleRotation();
        else a.turnsNode = true;
        if (usePlatforms) UpdatePlatform();
    }

    Node Viewer => autoRotateTransform.OrNull() ?? Cameras.Main?.node;

    /// <summary>The facing to take for a wanted direction: from the side one is seen at an angle.</summary>
    public virtual Vector3 AutoRotateDirection(Vector3 a)
    {
        a = (a with { Y = 0 }).Normalized();
        return autoRotate && autoRotateEnabled && Diagonal(a) is { } diagonal ? diagonal : a;
    }

    /// <summary>For who stands side-on to the viewer, the nearest direction between sideways and towards or away.</summary>
    Vector3? Diagonal(Vector3 facing)
    {
        if (Viewer is not { } viewer) return null;
        var towardsViewer = (-viewer.Forward with { Y = 0 }).Normalized();
        if (Rotations.Angle(facing, towardsViewer) is not (> 45 and < 135)) return null;
        var seen = viewer.DirectionToLocal(facing);
        seen = new Vector3(seen.X < 0 ? -1 : 1, seen.Y, seen.Z < 0 ? -1 : 1);
        return viewer.DirectionToWorld(seen.Normalized()) with { Y = 0 };
    }

    public virtual void UpdateIdleRotation()
    {
        var a = agent;
        // Who turns round for a new way slows down as well, and has to look where he goes.
        if (dampedSpeed <= 0.01f || dampedSpeed >= autoRotateThreshold || a.remainingDistance >= LastSteps)
        {
            a.turnsNode = true;
            return;
        }
        // Only who slows down: who sets off has to turn to his way.
        if (a.turnsNode && dampedSpeedVelocity < 0) StartIdleRotation(a);
        if (a.turnsNode) return;
        rotationTime = Motion.MoveTowards(rotationTime, 1, 4 * Clock.Delta);
        a.node.Rotation = Quaternion.Lerp(startRotation, endRotation, Lerp.EaseIn(0, 1, rotationTime));
    }

    void StartIdleRotation(NavAgent a)
    {
        var ground = platform.OrNull();
        var facing = ground?.DirectionToPlatformSpace(a.node.Forward) ?? a.node.Forward;
        if (Diagonal((facing with { Y = 0 }).Normalized()) is not { } wanted) return;
        rotationTime = 0;
        startRotation = a.node.Rotation;
        endRotation = Rotations.LookRotation(ground?.DirectionToNavigationSpace(wanted) ?? wanted) ?? startRotation;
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
        var previous = platform.OrNull();
        var a = agent;
        if (PlatformGround.Below(node.Position, out var collider) is { } ground && collider != platformCollider && ground.platform != platform)
        {
            previous?.TransferTransform(ground.platform, a.node);
            if (Navigation.FindNearest(a.node.Position, out var hit, GroundReach, a.areaMask)) a.node.Position = hit.Point;
            platform = ground.platform;
            platformCollider = collider;
        }
        if (!platform.Exists())
        {
            platformDelta = default;
            return;
        }
        var place = platform.PointToPlatformSpace(a.node.Position);
        if (platform != previous) platformDelta = place - node.Position;
        float left = platformDelta.Length(), step = CatchUp * Clock.Delta;
        platformDelta = left <= step ? default : platformDelta * (1 - step / left);
        node.Position = place - platformDelta;
        var forward = platform.DirectionToPlatformSpace(a.node.Forward);
        node.Rotation = (platform.lockUpAxis
            ? Rotations.LookRotation(GeometryUtils.Orthogonal(forward))
            : Rotations.LookRotation(forward, platform.DirectionToPlatformSpace(a.node.Up))) ?? node.Rotation;
    }
}
