using System.Numerics;

namespace Engine;

/// <summary>Local avoidance: agents pass each other, each goes aside early and a little, to its own right when they meet head-on.</summary>
static class Crowd
{
    const float Ahead = 2;
    const float Room = 0.15f;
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
            // Who will pass on the right is left there; from head-on both turn to their right.
            float side = Vector2.Dot(miss, right) > 0.1f ? -1 : 1;
            agent.wanted += right * side * Share(agent, other) * (room - distance) / MathF.Max(meeting, 0.3f);
        }
        if (agent.wanted.Length() > pace) agent.wanted = agent.wanted.Normalized() * pace;
    }

    /// <summary>How much of the way around is this one's part.</summary>
    static float Share(NavAgent agent, NavAgent other)
    {
        if (!other.avoidsOthers || other.wanted == default || other.priority < agent.priority) return 1;
        return other.priority == agent.priority ? 0.5f : 0;
    }

    static bool SameFloor(NavAgent a, NavAgent b) => MathF.Abs(a.node.Position.Y - b.node.Position.Y) < MathF.Min(a.height, b.height);

    /// <summary>Who is sent close to somebody who stands may go there, and who has waited long enough squeezes by.</summary>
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
        // Who was put down in another one's place leaves it without haste; who runs into somebody does not get further.
        way *= MathF.Min(lacks, (PushingSpeed + a.wanted.Length() + b.wanted.Length()) * seconds);
        float mine = !aGoes ? 0 : !bGoes || b.priority < a.priority ? 1 : a.priority < b.priority ? 0 : 0.5f;
        if (mine > 0) a.GiveWay(way * mine);
        if (mine < 1) b.GiveWay(-way * (1 - mine));
    }
}
