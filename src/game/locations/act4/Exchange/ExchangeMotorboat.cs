namespace Clv;

/// <summary>The boat of the night shift. It follows the dinghy at a distance, and takes Ravida away at the end.</summary>
public class ExchangeMotorboat : ExchangeBoat
{
    [Singleton] public static ExchangeMotorboat main;

    /// <summary>Distance to the dinghy from which on the boat follows, in metres along the river.</summary>
    public float followDistance;
    /// <summary>Seconds that the boat waits after it has caught up.</summary>
    public float followTimeout;
    public float endingSpeed;
    /// <summary>Multiplies the throttle of the recorded route.</summary>
    public float speedFactor;
    public bool followDinghy, haveRavida;
    public float timeout;

    protected override void Create()
    {
        base.Create();
        stop = true;
    }

    protected override void Start()
    {
        EventManager.AddEventListener("start-following-dinghy", StartFollowing);
        EventManager.AddEventListener("stop-following-dinghy", StopFollowing);
    }

    public void StartFollowing() => followDinghy = true;

    public void StopFollowing()
    {
        followDinghy = false;
        Stop();
    }

    public override void UpdateTargetSpeed()
    {
        base.UpdateTargetSpeed();
        timeout = Motion.MoveTowards(timeout, 0, Clock.Delta);
        if (timeout == 0 && followDinghy) targetSpeed = GetFollowThrottle();
        else targetSpeed *= speedFactor;
        if (followDinghy && (ExchangeDinghy.main.finalSpeed == 0 || timeout > 0)) targetSpeed = 0;
        if (haveRavida) targetSpeed = endingSpeed;
    }

    /// <summary>Returns the throttle for following the dinghy, and starts <see cref="timeout"/> when the boat has caught up. The river runs towards negative z.</summary>
    float GetFollowThrottle()
    {
        float gap = ExchangeDinghy.main.node.Position.Z - node.Position.Z;
        if (gap > 0) return 0;
        if (-gap > followDistance) return 1;
        timeout = followTimeout;
        return 0;
    }
}
