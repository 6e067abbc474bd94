namespace Clv;

/// <summary>The driver. He looks in the direction of travel, also in reverse.</summary>
public class DistilleryShuttleDriver : DistilleryShuttleRider
{
    const float Brisk = 0.5f, Backwards = -0.2f, Ahead = 5;

    /// <summary>What he looks at: over either shoulder, and <see cref="lookTransform"/>, which is moved to the destination.</summary>
    public Node lookLeft, lookRight, lookTransform;

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (!Cart.drivable || !poi.Exists()) return;
        if (Cart.speed > Brisk && Cart.agent.remainingDistance > Ahead)
        {
            lookTransform.Position = Cart.agent.destination + Axis.Up;
            Look(lookTransform);
        }
        else if (Cart.speed < Backwards) Look(Cart.node.PointToLocal(Cart.targetPosition).X < -1 ? lookLeft : lookRight);
        else Look(null);
    }

    void Look(Node at)
    {
        poi.manual = at != null;
        poi.poi = at;
    }

    public override void OnStartedMount() => EventManager.TriggerEvent("shuttle-driver-started-mount");
    public override void OnMount() => EventManager.TriggerEvent("shuttle-driver-mounted");
    public override void OnStartedDismount() => EventManager.TriggerEvent("shuttle-driver-started-dismount");

    public override void OnDismount()
    {
        EventManager.TriggerEvent("shuttle-driver-dismounted");
        if (poi.Exists()) Look(null);
    }
}
