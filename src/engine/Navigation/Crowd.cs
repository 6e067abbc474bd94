using System.Numerics;

namespace Engine;

/// <summary>Local avoidance: agents evade each other early and slightly, to their own right if they meet head-on.</summary>
static class Crowd
{
    /// <summary>In seconds. Agents evade only those that they would meet within this time.</summary>
    const float LookaheadTime = 2;
    /// <summary>In metres. The gap that agents try to leave when they pass each other.</summary>
    const float PassingGap = 0.15f;
    /// <summary>In metres per second. Limits how fast overlapping agents are pushed apart, in addition to their own speed.</summary>
    const float SeparationSpeed = 1;

    public static void Step(List<NavAgent> agents, float seconds)
    {
        for (int i = 0; i < agents.Count; i++) agents[i].ChooseVelocity(seconds);
        foreach (var agent in agents)
            if (agent.avoidsOthers && agent.movesNode && agent.wantedVelocity != default) Evade(agent, agents);
        foreach (var agent in agents) agent.Move(seconds);
        for (int i = 0; i < agents.Count; i++)
            for (int j = i + 1; j < agents.Count; j++) Separate(agents[i], agents[j], seconds);
    }

    static void Evade(NavAgent agent, List<NavAgent> agents)
    {
        var ownVelocity = agent.wantedVelocity;
        float speed = ownVelocity.Length();
        var right = new Vector2(ownVelocity.Y, -ownVelocity.X) / speed;
        foreach (var other in agents)
        {
            if (other == agent || !AreOnSameFloor(agent, other)) continue;
            Vector2 offset = other.groundPosition - agent.groundPosition, closingVelocity = ownVelocity - NavGraph.Flatten(other.velocity);
            float squaredClosingSpeed = closingVelocity.LengthSquared(), timeToMeeting = Vector2.Dot(offset, closingVelocity) / MathF.Max(squaredClosingSpeed, 1e-6f);
            if (timeToMeeting <= 0 || timeToMeeting > LookaheadTime) continue;
            var offsetAtMeeting = offset - closingVelocity * timeToMeeting;
            float requiredDistance = GetMinDistance(agent, other) + PassingGap, distance = offsetAtMeeting.Length();
            if (distance >= requiredDistance) continue;
            // Evade to the left if the other agent is going to pass clearly on the right. In all other cases, also head-on, evade to the right.
            float side = Vector2.Dot(offsetAtMeeting, right) > 0.1f ? -1 : 1;
            agent.wantedVelocity += right * side * GetEvasionFraction(agent, other) * (requiredDistance - distance) / MathF.Max(timeToMeeting, 0.3f);
        }
        if (agent.wantedVelocity.Length() > speed) agent.wantedVelocity = agent.wantedVelocity.Normalized() * speed;
    }

    /// <summary>Returns how much of the evasion this agent has to make, 0 to 1.</summary>
    static float GetEvasionFraction(NavAgent agent, NavAgent other)
    {
        if (!other.avoidsOthers || other.wantedVelocity == default || other.priority < agent.priority) return 1;
        return other.priority == agent.priority ? 0.5f : 0;
    }

    static bool AreOnSameFloor(NavAgent a, NavAgent b) => MathF.Abs(a.node.Position.Y - b.node.Position.Y) < MathF.Min(a.height, b.height);

    /// <summary>Returns the distance that two agents keep. It is smaller if one agent stands close to the other's destination, and has shrunk to 0 when either of them has been blocked for two seconds.</summary>
    static float GetMinDistance(NavAgent a, NavAgent b) =>
        MathF.Min(a.radius + b.radius, MathF.Min(GetDestinationDistance(a, b), GetDestinationDistance(b, a))) * Math.Clamp(2 - MathF.Max(a.blockedDuration, b.blockedDuration), 0, 1);

    static float GetDestinationDistance(NavAgent agent, NavAgent other) =>
        agent.wantedVelocity != default && other.wantedVelocity == default ? Vector2.Distance(NavGraph.Flatten(agent.destination), other.groundPosition) : float.PositiveInfinity;

    static void Separate(NavAgent a, NavAgent b, float seconds)
    {
        bool aMoves = a.wantedVelocity != default && a.movesNode, bMoves = b.wantedVelocity != default && b.movesNode;
        if (!a.avoidsOthers || !b.avoidsOthers || !aMoves && !bMoves || !AreOnSameFloor(a, b)) return;
        var offset = a.groundPosition - b.groundPosition;
        float distance = offset.Length(), overlap = GetMinDistance(a, b) - distance;
        if (overlap <= 0) return;
        var push = distance > 1e-4f ? offset / distance : new Vector2(1, 0);
        // Limited, so that agents that were placed inside each other do not jump apart, but fast enough to push back an agent that runs into another.
        push *= MathF.Min(overlap, (SeparationSpeed + a.wantedVelocity.Length() + b.wantedVelocity.Length()) * seconds);
        float aFraction = !aMoves ? 0 : !bMoves || b.priority < a.priority ? 1 : a.priority < b.priority ? 0 : 0.5f;
        if (aFraction > 0) a.Push(push * aFraction);
        if (aFraction < 1) b.Push(-push * (1 - aFraction));
    }
}
