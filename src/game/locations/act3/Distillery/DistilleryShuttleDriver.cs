namespace Clv;

/// <summary>The driver. He looks ahead to the destination, and over his shoulder in reverse.</summary>
public class DistilleryShuttleDriver : DistilleryShuttleRider
{
    const float LookAheadSpeed = 0.5f, LookBackSpeed = -0.2f, LookAheadDistance = 5;

    /// <summary>Look targets: one over each shoulder, and <see cref="lookTransform"/>, which is moved to the destination.</summary>
    public Node lookLeft, lookRight, lookTransform;

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (!Shuttle.drivable || !poi.Exists()) return;
        if (Shuttle.speed > LookAheadSpeed && Shuttle.agent.RemainingDistance > LookAheadDistance)
        {
            lookTransform.Position = Shuttle.agent.destination + Axis.Up;
            SetLookTarget(lookTransform);
        }
        else if (Shuttle.speed < LookBackSpeed) SetLookTarget(Shuttle.node.PointToLocal(Shuttle.targetPosition).X < -1 ? lookLeft : lookRight);
        else SetLookTarget(null);
    }

    void SetLookTarget(Node target)
    {
        poi.manual = target != null;
        poi.poi = target;
    }

    public override void OnStartedMount() => EventManager.TriggerEvent("shuttle-driver-started-mount");
    public override void OnMount() => EventManager.TriggerEvent("shuttle-driver-mounted");
    public override void OnStartedDismount() => EventManager.TriggerEvent("shuttle-driver-started-dismount");

    public override void OnDismount()
    {
        EventManager.TriggerEvent("shuttle-driver-dismounted");
        if (poi.Exists()) SetLookTarget(null);
    }
}
