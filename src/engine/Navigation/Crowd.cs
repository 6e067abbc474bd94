using System.Numerics;

namespace Engine;

/// <summary>Local avoidance: agents evade each other early and slightly, to their own right if they meet head-on.</summary>
static class Crowd
{
    /// <summary>In seconds. Agents evade only those that they would meet within this time.</summary>
    const float Ahead = 2;
    /// <summary>In metres. The gap that agents leave when they pass each other.</summary>
    const float Room = 0.15f;
    /// <summary>In metres per second. Overlapping agents are pushed apart at this speed in addition to their own.</summary>
    const float PushingSpeed = 1;

    public static void Step(List<NavAgent> agents, float seconds)
    {
        for (int i = 0; i < agents.Count; i++) agents[i].Want(seconds);
        foreach (var agent in agents)
            if (agent.avoidsOthers && agent.movesNode && agent.wanted != default) Avoid(agent, agents);
        foreach (var agent in agents) agent.Go(seconds);
        for (int i = 0; i < agents.Count; i++)
            for (int j = i + 1; j < agents.Count; j++) Separate(agents[i], agents[j], seconds);
    }

    static void Avoid(NavAgent agent, List<NavAgent> agents)
    {
        var wanted = agent.wanted;
        float pace = wanted.Length();
        var right = new Vector2(wanted.Y, -wanted.X) / pace;
        foreach (var other in agents)
        {
            if (other == agent || !SameFloor(agent, other)) continue;
            Vector2 towards = other.place - agent.place, closing = wanted - NavGraph.Flat(other.velocity);
            float speed = closing.LengthSquared(), meeting = Vector2.Dot(towards, closing) / MathF.Max(speed, 1e-6f);
            if (meeting <= 0 || meeting > Ahead) continue;
            var miss = towards - closing * meeting;
            float room = Between(agent, other) + Room, distance = miss.Length();
            if (distance >= room) continue;
            // Evade to the left if the other agent is going to pass on the right. In all other cases, also head-on, evade to the right.
            float side = Vector2.Dot(miss, right) > 0.1f ? -1 : 1;
            agent.wanted += right * side * Share(agent, other) * (room - distance) / MathF.Max(meeting, 0.3f);
        }
        if (agent.wanted.Length() > pace) agent.wanted = agent.wanted.Normalized() * pace;
    }

    /// <summary>How much of the evasion this agent has to make, 0 to 1.</summary>
    static float Share(NavAgent agent, NavAgent other)
    {
        if (!other.avoidsOthers || other.wanted == default || other.priority < agent.priority) return 1;
        return other.priority == agent.priority ? 0.5f : 0;
    }

    static bool SameFloor(NavAgent a, NavAgent b) => MathF.Abs(a.node.Position.Y - b.node.Position.Y) < MathF.Min(a.height, b.height);

    /// <summary>The distance that two agents keep. It is smaller if one of them is sent close to the other, who stands, and shrinks to 0 if one has been blocked for two seconds.</summary>
    static float Between(NavAgent a, NavAgent b) =>
        MathF.Min(a.radius + b.radius, MathF.Min(Sent(a, b), Sent(b, a))) * Math.Clamp(2 - MathF.Max(a.patience, b.patience), 0, 1);

    static float Sent(NavAgent agent, NavAgent other) =>
        agent.wanted != default && other.wanted == default ? Vector2.Distance(NavGraph.Flat(agent.destination), other.place) : float.PositiveInfinity;

    static void Separate(NavAgent a, NavAgent b, float seconds)
    {
        bool aGoes = a.wanted != default && a.movesNode, bGoes = b.wanted != default && b.movesNode;
        if (!a.avoidsOthers || !b.avoidsOthers || !aGoes && !bGoes || !SameFloor(a, b)) return;
        var apart = a.place - b.place;
        float distance = apart.Length(), lacks = Between(a, b) - distance;
        if (lacks <= 0) return;
        var way = distance > 1e-4f ? apart / distance : new Vector2(1, 0);
        // Agents that were placed inside each other move apart slowly, but one that runs into another is pushed back as fast as it came.
        way *= MathF.Min(lacks, (PushingSpeed + a.wanted.Length() + b.wanted.Length()) * seconds);
        float mine = !aGoes ? 0 : !bGoes || b.priority < a.priority ? 1 : a.priority < b.priority ? 0 : 0.5f;
        if (mine > 0) a.GiveWay(way * mine);
        if (mine < 1) b.GiveWay(-way * (1 - mine));
    }
}
