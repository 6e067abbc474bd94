namespace Clv;

public enum CharacterFollowerState { Idling, Following, Avoiding, Turning }

/// <summary>Makes a character stay near another one: it catches up, steps aside, turns towards the other one and looks in the same direction.</summary>
public partial class CharacterFollower : VexelBehavior
{
    /// <summary>A slower target is standing, in metres per second.</summary>
    const float Standing = 0.01f;
    /// <summary>The follower turns around for a target further behind than this, in degrees.</summary>
    const float BehindAngle = 120;
    /// <summary>Minimum lateral part of the direction between follower and target as seen by the camera: 0 is one behind the other, 1 is side by side.</summary>
    const float Apart = 0.7f;
    /// <summary>If there is floor within this distance of the wanted position, in metres, the follower still stands far enough to the side.</summary>
    const float Missed = 0.2f;

    public NavAgent target;
    /// <summary>Distance to the target when the follower stops or steps aside, in metres.</summary>
    public float minRange = 1;
    /// <summary>The follower starts walking when the target is further away than this, in metres.</summary>
    public float maxRange = 3;
    /// <summary>If the target walks towards the follower within this angle, in degrees, the follower steps aside.</summary>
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
        if (manager?.poi != null) LookWhereTheOtherLooks(manager.poi);
        // Moves with a completion action have priority.
        if (!agent.IsActiveAndEnabled || !target.Exists() || manager is { isAwaited: true }) return;
        if (targetOverride.Exists()) SetDestination(targetOverride.Position);
        else Follow();
    }

    void LookWhereTheOtherLooks(CharacterPointOfInterest poi)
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
        Vector3 place = target.node.Position, way = place - node.Position;
        var towards = way.Normalized();
        var heading = NavMeshUtils.GetDesiredVelocity(target).Normalized();
        float speed = NavMeshUtils.GetVelocity(target).Length(), offCourse = Rotations.Angle(heading, -towards);
        followerIdleTime = agent.remainingDistance > movementThreshold ? 0 : followerIdleTime + Clock.Delta;

        var aside = place;
        if (speed > Standing && way.Length() < minRange && offCourse < avoidanceAngle)
        {
            if (manager.Exists() && manager.isMoving) manager.ClearMove();
            state = CharacterFollowerState.Avoiding;
            aside = PlaceBeside(place, towards);
        }

        bool stays = state != CharacterFollowerState.Avoiding && HasPlace();
        float left = agent.remainingDistance, progress = lastDistance - left;
        lastDistance = left;
        // Followers with destinations close to each other would push each other away for ever, and tread on the spot.
        if (speed <= Standing && left > 0 && left <= agent.radius && progress < agent.desiredVelocity.Length() / 2 * Clock.Delta)
        {
            agent.ClearPath();
            state = CharacterFollowerState.Idling;
        }
        var behind = place + InSight(place, -towards) * minRange;
        switch (state)
        {
            case CharacterFollowerState.Idling when stays && agent.remainingDistance > movementThreshold: break;
            case CharacterFollowerState.Idling when !stays && way.Length() > maxRange:
                SetDestination(behind);
                state = CharacterFollowerState.Following;
                break;
            case CharacterFollowerState.Idling when manager.Exists() && !manager.isMoving && agent.velocity == default && Rotations.Angle(towards, node.Forward) > BehindAngle:
                manager.TurnTo(place);
                state = CharacterFollowerState.Turning;
                break;
            case CharacterFollowerState.Following when followerIdleTime > 1:
            case CharacterFollowerState.Avoiding when speed == 0 || offCourse > avoidanceAngle:
                agent.ClearPath();
                state = CharacterFollowerState.Idling;
                break;
            case CharacterFollowerState.Following: SetDestination(behind); break;
            case CharacterFollowerState.Avoiding: SetDestination(aside); break;
            case CharacterFollowerState.Turning when !manager.isMoving: state = CharacterFollowerState.Idling; break;
        }
    }

    /// <summary>A follower directly in front of the target would hide it. Returns a direction with enough lateral distance in the image, on a side where there is floor.</summary>
    Vector3 InSight(Vector3 place, Vector3 way)
    {
        if (Camera.Main is not { } camera) return way;
        var right = (camera.node.Right with { Y = 0 }).Normalized();
        float across = Vector3.Dot(way, right);
        if (right == default || MathF.Abs(across) >= Apart) return way;
        Vector3 depth = (way - right * across).Normalized() * MathF.Sqrt(1 - Apart * Apart), aside = right * (across < 0 ? -Apart : Apart);
        return HasFloor(depth + aside) || !HasFloor(depth - aside) ? depth + aside : depth - aside;

        bool HasFloor(Vector3 way) => Navigation.FindNearest(place + way * minRange, out _, Missed, agent.areaMask);
    }

    /// <summary>Returns a position beside the target's path, on the side where the follower is.</summary>
    Vector3 PlaceBeside(Vector3 place, Vector3 towards)
    {
        var way = (target.destination - place).Normalized();
        var side = new Vector3(way.Z, 0, -way.X);
        float mine = Vector3.Dot(side, -towards) < 0 ? -1 : 1;
        return place + way * Vector3.Dot(-towards, way) + side * mine * minRange;
    }

    public void SetDestination(Vector3 p) =>
        agent.destination = allowAgentOverlap || !ActorManager.main.Exists() ? p : ActorManager.main.UncrowdedDestination(agent, p, agentSpacing);
}
