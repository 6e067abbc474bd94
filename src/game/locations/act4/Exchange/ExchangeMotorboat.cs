namespace Clv;

/// <summary>The night shift's boat. It keeps behind the dinghy, so as not to disturb, and in the end it fetches somebody.</summary>
public class ExchangeMotorboat : ExchangeBoat
{
    [Singleton] public static ExchangeMotorboat main;

    /// <summary>Metres along the river.</summary>
    public float followDistance;
    /// <summary>Once near, it waits this long before it goes on.</summary>
    public float followTimeout;
    public float endingSpeed;
    /// <summary>Of the course's own throttle.</summary>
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
        if (timeout == 0 && followDinghy) targetSpeed = Follow();
        else targetSpeed *= speedFactor;
        if (followDinghy && (ExchangeDinghy.main.finalSpeed == 0 || timeout > 0)) targetSpeed = 0;
        if (haveRavida) targetSpeed = endingSpeed;
    }

    /// <summary>The river runs towards lower z.</summary>
    float Follow()
    {
        float gap = ExchangeDinghy.main.node.Position.Z - node.Position.Z;
        if (gap > 0) return 0;
        if (-gap > followDistance) return 1;
        timeout = followTimeout;
        return 0;
    }
}
