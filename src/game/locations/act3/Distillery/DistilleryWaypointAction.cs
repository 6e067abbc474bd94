namespace Clv;

/// <summary>Sends the shuttle to this waypoint.</summary>
public class DistilleryWaypointAction : ActorAction
{
    public override void OnActionReady()
    {
        var cart = DistilleryShuttle.main;
        DistilleryWaypoint.waypointPending = Get<DistilleryWaypoint>();
        cart.SetTarget(node.Position);
        Marker.main.DisplayManual(cart.node.Position, node.Position - 2 * Axis.Up);
        Release();
    }
}
