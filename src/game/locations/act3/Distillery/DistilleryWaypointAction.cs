/*
 * Marks this waypoint as pending and gives its position to the shuttle; DistilleryWaypoint later
 * triggers the dismount when the shuttle idles nearby.
 */
namespace Clv;

/// <summary>Sends the shuttle to this waypoint.</summary>
public class DistilleryWaypointAction : ActorAction
{
    public override void OnActionReady()
    {
        var shuttle = DistilleryShuttle.main;
        DistilleryWaypoint.waypointPending = Get<DistilleryWaypoint>();
        shuttle.SetTarget(node.Position);
        Marker.main.DisplayManual(shuttle.node.Position, node.Position - 2 * Axis.Up);
        Release();
    }
}
