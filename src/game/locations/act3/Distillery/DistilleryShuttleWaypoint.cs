using System.Globalization;

namespace Clv;

/// <summary>A position where the shuttle can be restored. Saves contain the node's name.</summary>
public class DistilleryShuttleWaypoint : VexelBehavior
{
    const string SavedPlace = "distillery-shuttle-waypoint", SavedYaw = "distillery-shuttle-yaw";

    static DistilleryShuttle Cart => DistilleryShuttle.main;

    public static DistilleryShuttleWaypoint GetClosestWaypoint() =>
        Stage.All<DistilleryShuttleWaypoint>().MinBy(w => Vector3.Distance(w.node.Position, Cart.node.Position));

    public static DistilleryShuttleWaypoint GetWaypointByName(string name) => Stage.All<DistilleryShuttleWaypoint>().FirstOrDefault(w => w.node.name == name);

    public static void SaveToGameVars()
    {
        if (!Cart.Exists() || GetClosestWaypoint() is not { } waypoint) return;
        GameStateManager.SetGameVar(SavedPlace, waypoint.node.name);
        GameStateManager.SetGameVar(SavedYaw, Yaw().ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Returns the shuttle's direction in degrees, from 0 to 350 in steps of ten.</summary>
    static int Yaw()
    {
        // After a restored step, the measured angle can be slightly too small. Without this tolerance, each save would turn the shuttle by another step.
        const float Blur = 0.1f;
        float yaw = Rotations.SignedAngle(Axis.Forward, Cart.node.Forward with { Y = 0 }, Axis.Up);
        return (int)(Maths.NormalizeDegrees(yaw + Blur) / 10) * 10;
    }

    /// <summary>Returns false if the saved waypoint does not exist.</summary>
    public static bool RestoreFromGameVars() =>
        RestoreFromStrings(GameStateManager.GetGameVar(SavedPlace).stringValue, GameStateManager.GetGameVar(SavedYaw).stringValue);

    public static bool RestoreFromStrings(string name, string angleStr)
    {
        if (!Cart.Exists() || GetWaypointByName(name) is not { } waypoint) return false;
        _ = int.TryParse(angleStr, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int yaw);
        Cart.WarpTo(waypoint.node.Position, Rotations.FromAxisAngle(Axis.Up, yaw) * waypoint.node.Rotation);
        return true;
    }

    public void Restore() => Cart.WarpTo(node.Position, node.Rotation);
}
