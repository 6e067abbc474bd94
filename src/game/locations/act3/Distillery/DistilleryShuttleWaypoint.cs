using System.Globalization;

namespace Clv;

/// <summary>A position where the shuttle can be restored. Saves contain the node's name.</summary>
public class DistilleryShuttleWaypoint : VexelBehavior
{
    const string WaypointVariable = "distillery-shuttle-waypoint", YawVariable = "distillery-shuttle-yaw";

    static DistilleryShuttle Shuttle => DistilleryShuttle.main;

    public static DistilleryShuttleWaypoint GetClosestWaypoint() =>
        Stage.FindAll<DistilleryShuttleWaypoint>().MinBy(w => Vector3.Distance(w.node.Position, Shuttle.node.Position));

    public static DistilleryShuttleWaypoint GetWaypointByName(string name) => Stage.FindAll<DistilleryShuttleWaypoint>().FirstOrDefault(w => w.node.name == name);

    public static void SaveToGameVars()
    {
        if (!Shuttle.Exists() || GetClosestWaypoint() is not { } waypoint) return;
        GameStateManager.SetGameVar(WaypointVariable, waypoint.node.name);
        GameStateManager.SetGameVar(YawVariable, GetRoundedYaw().ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Returns the shuttle's direction in degrees, from 0 to 350 in steps of ten.</summary>
    static int GetRoundedYaw()
    {
        // After a restored step, the measured angle can be slightly too small. Without this tolerance, each save would turn the shuttle by another step.
        const float RoundingTolerance = 0.1f;
        float yaw = Rotations.SignedAngle(Axis.Forward, Shuttle.node.Forward with { Y = 0 }, Axis.Up);
        return (int)(Maths.NormalizeDegrees(yaw + RoundingTolerance) / 10) * 10;
    }

    /// <summary>Moves the shuttle to the saved waypoint. Returns false if the waypoint or the shuttle does not exist.</summary>
    public static bool RestoreFromGameVars() =>
        RestoreFromStrings(GameStateManager.GetGameVar(WaypointVariable).stringValue, GameStateManager.GetGameVar(YawVariable).stringValue);

    public static bool RestoreFromStrings(string name, string angleStr)
    {
        if (!Shuttle.Exists() || GetWaypointByName(name) is not { } waypoint) return false;
        _ = int.TryParse(angleStr, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int yaw);
        Shuttle.WarpTo(waypoint.node.Position, Rotations.FromAxisAngle(Axis.Up, yaw) * waypoint.node.Rotation);
        return true;
    }

    public void Restore() => Shuttle.WarpTo(node.Position, node.Rotation);
}
