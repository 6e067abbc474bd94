using System.Numerics;

namespace Engine;

/// <summary>Interpolates between the outlines of a glyph in two font weights, or extrapolates beyond them. Corners and turning points of both outlines are matched, and every point moves along the line between its two positions.</summary>
static class OutlineBlend
{
    /// <summary>Cost of leaving two knots without a partner, compared with the distance between partners.</summary>
    const float UnmatchedCost = 0.12f;
    /// <summary>How many knots are tried as the start of the match.</summary>
    const int MaxStartKnots = 8;

    readonly record struct Knot(int Index, Vector2 Position, Vector2 Incoming, Vector2 Outgoing);

    /// <summary>A <paramref name="weight"/> of 0 gives the first outline, 1 the second. Null if they have different structures.</summary>
    public static Outline Create(Outline a, Outline b, float weight)
    {
        if (a.Edges.Count != b.Edges.Count) return null;
        var partners = FindPartners(a.Edges, b.Edges);
        if (partners == null) return null;
        var blend = new Outline();
        for (int i = 0; i < partners.Length; i++) blend.Edges.Add(Blend(a.Edges[i], partners[i], weight));
        return blend;
    }

    /// <summary>Finds the partner of each edge. Usually both outlines have the same order; otherwise each edge takes the closest remaining edge.</summary>
    static List<Vector2>[] FindPartners(List<List<Vector2>> edges, List<List<Vector2>> others)
    {
        float orderedDistance = 0, nearestDistance = 0;
        for (int i = 0; i < edges.Count; i++) orderedDistance += GetDistance(edges[i], others[i]);
        var remaining = new List<List<Vector2>>(others);
        var partners = new List<Vector2>[edges.Count];
        for (int i = 0; i < edges.Count; i++)
        {
            var partner = remaining.MinBy(other => GetDistance(edges[i], other));
            nearestDistance += GetDistance(edges[i], partner);
            if (float.IsPositiveInfinity(nearestDistance)) break;
            remaining.Remove(partners[i] = partner);
        }
        if (orderedDistance <= nearestDistance) return float.IsPositiveInfinity(orderedDistance) ? null : [.. others];
        return partners;
    }

    /// <summary>Returns the distance between two edges. Those that run in opposite directions never belong together.</summary>
    static float GetDistance(List<Vector2> edge, List<Vector2> other)
    {
        if (Outline.GetArea(edge) * Outline.GetArea(other) < 0) return float.PositiveInfinity;
        var (min, size) = GetBox(edge);
        var (otherMin, otherSize) = GetBox(other);
        return (min - otherMin).LengthSquared() + (min + size - otherMin - otherSize).LengthSquared();
    }

    static (Vector2 min, Vector2 size) GetBox(List<Vector2> edge)
    {
        Vector2 min = edge[0], max = min;
        foreach (var p in edge)
        {
            min = Vector2.Min(min, p);
            max = Vector2.Max(max, p);
        }
        return (min, Vector2.Max(max - min, new Vector2(0.001f)));
    }

    static List<Vector2> Blend(List<Vector2> a, List<Vector2> b, float weight)
    {
        var (knotsA, knotsB) = (FindKnots(a), FindKnots(b));
        var pairs = Match(knotsA, knotsB);
        if (pairs.Count == 0) pairs.Add((0, 0));
        var result = new List<Vector2>(a.Count + b.Count);
        for (int i = 0; i < pairs.Count; i++)
        {
            var next = pairs[(i + 1) % pairs.Count];
            AddBlended(GetSection(a, pairs[i].a, next.a), GetSection(b, pairs[i].b, next.b), weight, result);
        }
        return result;
    }

    /// <summary>Finds corners, and points where a curve runs horizontally or vertically: that is where type designers place their points.</summary>
    static List<Knot> FindKnots(List<Vector2> edge)
    {
        var knots = new List<Knot>();
        var (min, size) = GetBox(edge);
        for (int i = 0; i < edge.Count; i++)
        {
            var incoming = GetDirection(edge, i, -1);
            var outgoing = GetDirection(edge, i, 1);
            if (Vector2.Dot(incoming, outgoing) < 0.9f || GetSide(incoming.X) != GetSide(outgoing.X) || GetSide(incoming.Y) != GetSide(outgoing.Y))
                knots.Add(new Knot(i, (edge[i] - min) / size, incoming, outgoing));
        }
        return knots;

        static int GetSide(float f) => f > 0.0001f ? 1 : f < -0.0001f ? -1 : 0;
    }

    static Vector2 GetDirection(List<Vector2> edge, int index, int step)
    {
        for (int i = 1; i < edge.Count; i++)
        {
            var direction = edge[((index + i * step) % edge.Count + edge.Count) % edge.Count] - edge[index];
            float length = direction.Length();
            if (length > 1e-6f) return direction / length * step;
        }
        return default;
    }

    /// <summary>Matches the knots of two edges in order, and returns the indices of their points. Some may stay without a partner.</summary>
    static List<(int a, int b)> Match(List<Knot> a, List<Knot> b)
    {
        if (a.Count == 0 || b.Count == 0) return [];
        // Both edges start at their most similar pair of knots.
        int first = 0, start = 0;
        float minDistance = float.MaxValue;
        for (int i = 0; i < Math.Min(a.Count, MaxStartKnots); i++)
            for (int j = 0; j < b.Count; j++)
            {
                float distance = GetDistance(a[i], b[j]);
                if (distance >= minDistance) continue;
                minDistance = distance;
                (first, start) = (i, j);
            }
        return Align([.. a[first..], .. a[..first]], [.. b[start..], .. b[..start]]);
    }

    static float GetDistance(in Knot a, in Knot b) =>
        (a.Position - b.Position).LengthSquared() + (2 - Vector2.Dot(a.Incoming, b.Incoming) - Vector2.Dot(a.Outgoing, b.Outgoing)) * 0.1f;

    static List<(int, int)> Align(List<Knot> a, List<Knot> b)
    {
        int n = a.Count, m = b.Count;
        var cost = new float[(n + 1) * (m + 1)];
        for (int i = 0; i <= n; i++)
            for (int j = 0; j <= m; j++)
            {
                if (i == 0 || j == 0)
                {
                    cost[i * (m + 1) + j] = (i + j) * UnmatchedCost / 2;
                    continue;
                }
                float matched = cost[(i - 1) * (m + 1) + j - 1] + GetDistance(a[i - 1], b[j - 1]);
                float unmatched = MathF.Min(cost[(i - 1) * (m + 1) + j], cost[i * (m + 1) + j - 1]) + UnmatchedCost / 2;
                cost[i * (m + 1) + j] = MathF.Min(matched, unmatched);
            }
        var pairs = new List<(int, int)>();
        for (int i = n, j = m; i > 0 && j > 0;)
        {
            float currentCost = cost[i * (m + 1) + j];
            if (currentCost == cost[(i - 1) * (m + 1) + j] + UnmatchedCost / 2) i--;
            else if (currentCost == cost[i * (m + 1) + j - 1] + UnmatchedCost / 2) j--;
            else pairs.Add((a[--i].Index, b[--j].Index));
        }
        pairs.Reverse();
        return pairs;
    }

    /// <summary>Returns the points from one index to another; the whole edge if both are the same.</summary>
    static List<Vector2> GetSection(List<Vector2> edge, int from, int to)
    {
        var points = new List<Vector2> { edge[from] };
        for (int i = (from + 1) % edge.Count; ; i = (i + 1) % edge.Count)
        {
            points.Add(edge[i]);
            if (i == to) return points;
        }
    }

    /// <summary>Interpolates between two parts of edges: points at the same fraction of the length belong together. The last point is left to the next part.</summary>
    static void AddBlended(List<Vector2> a, List<Vector2> b, float weight, List<Vector2> result)
    {
        float lengthA = GetLength(a), lengthB = GetLength(b), fraction = 0;
        int i = 0, j = 0;
        float passedA = 0, passedB = 0;
        while (true)
        {
            var p = GetPoint(a, i, passedA, fraction * lengthA);
            var q = GetPoint(b, j, passedB, fraction * lengthB);
            result.Add(p + (q - p) * weight);
            float nextA = i + 1 < a.Count - 1 ? (passedA + Vector2.Distance(a[i], a[i + 1])) / lengthA : 1;
            float nextB = j + 1 < b.Count - 1 ? (passedB + Vector2.Distance(b[j], b[j + 1])) / lengthB : 1;
            fraction = MathF.Min(nextA, nextB);
            if (!(fraction < 1)) return;
            if (nextA <= fraction) passedA += Vector2.Distance(a[i], a[++i]);
            if (nextB <= fraction) passedB += Vector2.Distance(b[j], b[++j]);
        }
    }

    static Vector2 GetPoint(List<Vector2> line, int segment, float passed, float target)
    {
        float length = Vector2.Distance(line[segment], line[segment + 1]);
        return length < 1e-7f ? line[segment] : Vector2.Lerp(line[segment], line[segment + 1], Math.Clamp((target - passed) / length, 0, 1));
    }

    static float GetLength(List<Vector2> line)
    {
        float sum = 0;
        for (int i = 1; i < line.Count; i++) sum += Vector2.Distance(line[i - 1], line[i]);
        return MathF.Max(sum, 1e-6f);
    }
}
