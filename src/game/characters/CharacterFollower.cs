namespace Clv;

public enum CharacterFollowerState { Idling, Following, Avoiding, Turning }

/// <summary>Makes a character stay near another one: it catches up, steps aside, turns towards the other one and looks where that one looks.</summary>
public partial class CharacterFollower : VexelBehavior
{
    /// <summary>In metres per second.</summary>
    const float MinWalkingSpeed = 0.01f;
    /// <summary>The follower turns around for a target further behind than this, in degrees.</summary>
    const float BehindAngle = 120;
    /// <summary>Minimum lateral part of the direction between follower and target as seen by the camera: 0 is one behind the other, 1 is side by side.</summary>
    const float MinLateralFraction = 0.7f;
    /// <summary>Maximum distance between the wanted position and the floor, in metres.</summary>
    const float MaxFloorDistance = 0.2f;

    public NavAgent target;
    /// <summary>Distance to the target that the follower aims for while it catches up or steps aside, in metres.</summary>
    public float minRange = 1;
    /// <summary>Maximum distance from the target, in metres. The follower also waits at fractions of it.</summary>
    public float maxRange = 3;
    /// <summary>If the target is closer than <see cref="minRange"/> and walks towards the follower within this angle, in degrees, the follower steps aside.</summary>
    public float avoidanceAngle = 20;
    public float movementThreshold = 0.025f;
    public bool allowAgentOverlap;
    public float agentSpacing = -1;
    public CharacterFollowerState state;
    /// <summary>A position to wait at instead of following the target.</summary>
    public Node targetOverride;
    public NavAgent agent;
    public float followerIdleTime;
    public CharacterManager manager, targetManager;

    NavAgent lastTarget;
    /// <summary>Remaining distance in the previous frame, in metres.</summary>
    float lastDistance;

    protected override void Start()
    {
        agent = Get<NavAgent>();
        manager = Get<CharacterManager>();
    }

    protected override void Update()
    {
        if (target != lastTarget) targetManager = target.OrNull()?.Get<CharacterManager>();
        lastTarget = target;
        if (manager?.poi != null) CopyTargetLook(manager.poi);
        // Moves with a completion action have priority.
        if (!agent.IsActiveAndEnabled || !target.Exists() || manager is { IsAwaited: true }) return;
        if (targetOverride.Exists()) SetDestination(targetOverride.Position);
        else Follow();
    }

    void CopyTargetLook(CharacterPointOfInterest poi)
    {
        if (manager.holdPosition) manager.ClearMove();
        if (poi.manual) return;
        var other = targetManager.OrNull()?.poi;
        poi.useEulers = other is { useEulers: true };
        if (poi.useEulers) (poi.eulers, poi.defaultPoi) = (other.eulers, null);
        else poi.defaultPoi = other?.currentPoi.OrNull() ?? targetManager.OrNull()?.focus;
    }

    void Follow()
    {
        Vector3 targetPosition = target.node.Position, toTarget = targetPosition - node.Position;
        var directionToTarget = toTarget.Normalized();
        var heading = NavMeshUtils.GetDesiredVelocity(target).Normalized();
        float speed = NavMeshUtils.GetVelocity(target).Length(), offCourse = Rotations.Angle(heading, -directionToTarget);
        followerIdleTime = agent.RemainingDistance > movementThreshold ? 0 : followerIdleTime + Clock.Delta;

        var avoidancePosition = targetPosition;
        if (speed > MinWalkingSpeed && toTarget.Length() < minRange && offCourse < avoidanceAngle)
        {
            if (manager.Exists() && manager.isMoving) manager.ClearMove();
            state = CharacterFollowerState.Avoiding;
            avoidancePosition = GetPositionBeside(targetPosition, directionToTarget);
        }

        bool keepsPosition = state != CharacterFollowerState.Avoiding && UpdateReservedPosition();
        float remainingDistance = agent.RemainingDistance, progress = lastDistance - remainingDistance;
        lastDistance = remainingDistance;
        // Followers with destinations close to each other would keep pushing each other away while walking on the spot.
        if (speed <= MinWalkingSpeed && remainingDistance > 0 && remainingDistance <= agent.radius && progress < agent.DesiredVelocity.Length() / 2 * Clock.Delta)
        {
            agent.ClearPath();
            state = CharacterFollowerState.Idling;
        }
        var followPosition = targetPosition + FindVisibleDirection(targetPosition, -directionToTarget) * minRange;
        switch (state)
        {
            case CharacterFollowerState.Idling when keepsPosition && agent.RemainingDistance > movementThreshold: break;
            case CharacterFollowerState.Idling when !keepsPosition && toTarget.Length() > maxRange:
                SetDestination(followPosition);
                state = CharacterFollowerState.Following;
                break;
            case CharacterFollowerState.Idling when manager.Exists() && !manager.isMoving && agent.velocity == default && Rotations.Angle(directionToTarget, node.Forward) > BehindAngle:
                manager.TurnTo(targetPosition);
                state = CharacterFollowerState.Turning;
                break;
            case CharacterFollowerState.Following when followerIdleTime > 1:
            case CharacterFollowerState.Avoiding when speed == 0 || offCourse > avoidanceAngle:
                agent.ClearPath();
                state = CharacterFollowerState.Idling;
                break;
            case CharacterFollowerState.Following: SetDestination(followPosition); break;
            case CharacterFollowerState.Avoiding: SetDestination(avoidancePosition); break;
            case CharacterFollowerState.Turning when !manager.isMoving: state = CharacterFollowerState.Idling; break;
        }
    }

    /// <summary>Returns the direction, turned to the side of the image if necessary: a follower directly in front of the target would hide it.</summary>
    Vector3 FindVisibleDirection(Vector3 targetPosition, Vector3 direction)
    {
        if (Camera.Main is not { } camera) return direction;
        var cameraRight = (camera.node.Right with { Y = 0 }).Normalized();
        float lateral = Vector3.Dot(direction, cameraRight);
        if (cameraRight == default || MathF.Abs(lateral) >= MinLateralFraction) return direction;
        Vector3 depthOffset = (direction - cameraRight * lateral).Normalized() * MathF.Sqrt(1 - MinLateralFraction * MinLateralFraction), lateralOffset = cameraRight * (lateral < 0 ? -MinLateralFraction : MinLateralFraction);
        return HasFloor(depthOffset + lateralOffset) || !HasFloor(depthOffset - lateralOffset) ? depthOffset + lateralOffset : depthOffset - lateralOffset;

        bool HasFloor(Vector3 offset) => Navigation.FindNearest(targetPosition + offset * minRange, out _, MaxFloorDistance, agent.areaMask);
    }

    /// <summary>Returns a position beside the target's path, on the side where the follower is.</summary>
    Vector3 GetPositionBeside(Vector3 targetPosition, Vector3 directionToTarget)
    {
        var walkDirection = (target.destination - targetPosition).Normalized();
        var sideDirection = new Vector3(walkDirection.Z, 0, -walkDirection.X);
        float sideSign = Vector3.Dot(sideDirection, -directionToTarget) < 0 ? -1 : 1;
        return targetPosition + walkDirection * Vector3.Dot(-directionToTarget, walkDirection) + sideDirection * sideSign * minRange;
    }

    public void SetDestination(Vector3 p) =>
        agent.destination = allowAgentOverlap || !ActorManager.main.Exists() ? p : ActorManager.main.UncrowdedDestination(agent, p, agentSpacing);
}
