namespace Clv;

/// <summary>A place at which the cart can be found again, known by its name.</summary>
public class DistilleryShuttleWaypoint : VexelBehavior
{
    /// <summary>False when no place has the name that was written down.</summary>
    public static bool RestoreFromGameVars()
    {
        string place = GameStateManager.GetGameVar("distillery-shuttle-waypoint").stringValue;
        if (Stage.All<DistilleryShuttleWaypoint>().FirstOrDefault(w => w.node.name == place) is not { } waypoint || !DistilleryShuttle.main.Exists()) return false;
        DistilleryShuttle.main.node.Place(waypoint.node.Position, waypoint.node.Rotation);
        return true;
    }
}
