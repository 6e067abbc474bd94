namespace Clv;

/// <summary>Area types of the navigation mesh, one bit each.</summary>
[Flags]
public enum NavMeshLayer
{
    Default = 1,
    NotWalkable = 2,
    Jump = 4,
    Conditional = 8,
    Limited = 16,
    NoFollow = 32,
    NoPlayer = 64,
    NoMarker = 128,
    Curb = 256,
    Wall = 512,
}

/// <summary>Functions for navigation agents and the navigation mesh. An inactive agent counts as standing still.</summary>
public static partial class NavMeshUtils
{
    /// <summary><see cref="GetDesiredVelocity"/> and <see cref="GetRemainingDistance"/> ignore a remaining path that is shorter than this, in metres.</summary>
    const float ArrivalDistance = 0.001f;

    public static bool IsActiveAgent(NavAgent agent) => agent.IsActiveAndEnabled;
    public static void EnableLayer(NavAgent agent, NavMeshLayer layer) => agent.areaMask |= (int)layer;
    public static void DisableLayer(NavAgent agent, NavMeshLayer layer) => agent.areaMask &= ~(int)layer;
    public static bool AtDestination(NavAgent agent) => Maths.Approximately(agent.RemainingDistance, 0);

    public static Vector3 GetVelocity(NavAgent agent) =>
        !IsActiveAgent(agent) || AtDestination(agent) ? Vector3.Zero : agent.velocity;

    public static Vector3 GetDesiredVelocity(NavAgent agent) =>
        !IsActiveAgent(agent) || agent.RemainingDistance < ArrivalDistance ? Vector3.Zero : agent.DesiredVelocity;

    public static float GetRemainingDistance(NavAgent agent) =>
        !IsActiveAgent(agent) || agent.RemainingDistance < ArrivalDistance ? 0 : agent.RemainingDistance;

    /// <summary>Returns the position that the agent reaches after this many metres on its path, at most the path's end.</summary>
    public static Vector3 PointAlongPath(NavAgent agent, float distance)
    {
        if (!agent.HasPath) return agent.node.Position;
        var corners = agent.Corners;
        for (int i = 1; i < corners.Count; i++)
        {
            float segmentLength = Vector3.Distance(corners[i - 1], corners[i]);
            if (distance < segmentLength) return Vector3.Lerp(corners[i - 1], corners[i], Math.Clamp(distance / segmentLength, 0, 1));
            distance -= segmentLength;
        }
        return corners[^1];
    }
}

public class Rail : VexelBehavior
{
    public Node direction, reference;
}
