using System.Numerics;

namespace Engine;

/// <summary>
/// Calculates the weights between and beyond two that a type designer drew. Corners and turning points of both outlines
/// are matched, and every point moves along the line between its two positions.
/// </summary>
static class OutlineBlend
{
    /// <summary>Cost of leaving two knots without a partner, compared with the distance between partners.</summary>
    const float MaxMissed = 0.12f;
    /// <summary>How many knots are tried as the start of the match.</summary>
    const int Beginnings = 8;

    readonly record struct Knot(int Index, Vector2 Place, Vector2 Into, Vector2 Out);

    /// <summary>A <paramref name="share"/> of 0 gives the first outline, 1 the second. Null if they have different structures.</summary>
    public static Outline Make(Outline a, Outline b, float share)
    {
        if (a.edges.Count != b.edges.Count) return null;
        var twins = Twins(a.edges, b.edges);
        if (twins == null) return null;
        var blend = new Outline();
        for (int i = 0; i < twins.Length; i++) blend.edges.Add(Blend(a.edges[i], twins[i], share));
        return blend;
    }

    /// <summary>Finds the partner of each edge. Usually both outlines have the same order; otherwise each edge takes the closest one that is left.</summary>
    static List<Vector2>[] Twins(List<List<Vector2>> edges, List<List<Vector2>> others)
    {
        float inOrder = 0, byNearness = 0;
        for (int i = 0; i < edges.Count; i++) inOrder += Apart(edges[i], others[i]);
        var free = new List<List<Vector2>>(others);
        var twins = new List<Vector2>[edges.Count];
        for (int i = 0; i < edges.Count; i++)
        {
            var twin = free.MinBy(other => Apart(edges[i], other));
            byNearness += Apart(edges[i], twin);
            if (float.IsPositiveInfinity(byNearness)) break;
            free.Remove(twins[i] = twin);
        }
        if (inOrder <= byNearness) return float.IsPositiveInfinity(inOrder) ? null : [.. others];
        return twins;
    }

    /// <summary>The distance between two edges. Those that run in opposite directions never belong together.</summary>
    static float Apart(List<Vector2> edge, List<Vector2> other)
    {
        if (Outline.Area(edge) * Outline.Area(other) < 0) return float.PositiveInfinity;
        var (min, size) = Box(edge);
        var (otherMin, otherSize) = Box(other);
        return (min - otherMin).LengthSquared() + (min + size - otherMin - otherSize).LengthSquared();
    }

    static (Vector2 min, Vector2 size) Box(List<Vector2> edge)
    {
        Vector2 min = edge[0], max = min;
        foreach (var p in edge)
        {
            min = Vector2.Min(min, p);
            max = Vector2.Max(max, p);
        }
        return (min, Vector2.Max(max - min, new Vector2(0.001f)));
    }

    static List<Vector2> Blend(List<Vector2> a, List<Vector2> b, float share)
    {
        var (knotsA, knotsB) = (Knots(a), Knots(b));
        var pairs = Match(knotsA, knotsB);
        if (pairs.Count == 0) pairs.Add((0, 0));
        var result = new List<Vector2>(a.Count + b.Count);
        for (int i = 0; i < pairs.Count; i++)
        {
            var next = pairs[(i + 1) % pairs.Count];
            Join(Stretch(a, pairs[i].a, next.a), Stretch(b, pairs[i].b, next.b), share, result);
        }
        return result;
    }

    /// <summary>Finds corners, and points where a curve turns back from an axis: that is where type designers place their points.</summary>
    static List<Knot> Knots(List<Vector2> edge)
    {
        var knots = new List<Knot>();
        var (min, size) = Box(edge);
        for (int i = 0; i < edge.Count; i++)
        {
            var into = Direction(edge, i, -1);
            var away = Direction(edge, i, 1);
            if (Vector2.Dot(into, away) < 0.9f || Side(into.X) != Side(away.X) || Side(into.Y) != Side(away.Y))
                knots.Add(new Knot(i, (edge[i] - min) / size, into, away));
        }
        return knots;

        static int Side(float f) => f > 0.0001f ? 1 : f < -0.0001f ? -1 : 0;
    }

    static Vector2 Direction(List<Vector2> edge, int at, int step)
    {
        for (int i = 1; i < edge.Count; i++)
        {
            var way = edge[((at + i * step) % edge.Count + edge.Count) % edge.Count] - edge[at];
            float length = way.Length();
            if (length > 1e-6f) return way / length * step;
        }
        return default;
    }

    /// <summary>Matches the knots of two edges in order. Some may stay without a partner.</summary>
    static List<(int a, int b)> Match(List<Knot> a, List<Knot> b)
    {
        if (a.Count == 0 || b.Count == 0) return [];
        // Both edges start at their most similar pair of knots.
        int first = 0, start = 0;
        float least = float.MaxValue;
        for (int i = 0; i < Math.Min(a.Count, Beginnings); i++)
            for (int j = 0; j < b.Count; j++)
            {
                float apart = Apart(a[i], b[j]);
                if (apart >= least) continue;
                least = apart;
                (first, start) = (i, j);
            }
        return Align([.. a[first..], .. a[..first]], [.. b[start..], .. b[..start]]);
    }

    static float Apart(in Knot a, in Knot b) =>
        (a.Place - b.Place).LengthSquared() + (2 - Vector2.Dot(a.Into, b.Into) - Vector2.Dot(a.Out, b.Out)) * 0.1f;

    static List<(int, int)> Align(List<Knot> a, List<Knot> b)
    {
        int n = a.Count, m = b.Count;
        var cost = new float[(n + 1) * (m + 1)];
        for (int i = 0; i <= n; i++)
            for (int j = 0; j <= m; j++)
            {
                if (i == 0 || j == 0)
                {
                    cost[i * (m + 1) + j] = (i + j) * MaxMissed / 2;
                    continue;
                }
                float together = cost[(i - 1) * (m + 1) + j - 1] + Apart(a[i - 1], b[j - 1]);
                float missed = MathF.Min(cost[(i - 1) * (m + 1) + j], cost[i * (m + 1) + j - 1]) + MaxMissed / 2;
                cost[i * (m + 1) + j] = MathF.Min(together, missed);
            }
        var pairs = new List<(int, int)>();
        for (int i = n, j = m; i > 0 && j > 0;)
        {
            float here = cost[i * (m + 1) + j];
            if (here == cost[(i - 1) * (m + 1) + j] + MaxMissed / 2) i--;
            else if (here == cost[i * (m + 1) + j - 1] + MaxMissed / 2) j--;
            else pairs.Add((a[--i].Index, b[--j].Index));
        }
        pairs.Reverse();
        return pairs;
    }

    /// <summary>The points from one index to another; the whole edge if both are the same.</summary>
    static List<Vector2> Stretch(List<Vector2> edge, int from, int to)
    {
        var points = new List<Vector2> { edge[from] };
        for (int i = (from + 1) % edge.Count; ; i = (i + 1) % edge.Count)
        {
            points.Add(edge[i]);
            if (i == to) return points;
        }
    }

    /// <summary>Interpolates between two parts of edges: points at the same fraction of the length belong together. The last point is left to the next part.</summary>
    static void Join(List<Vector2> a, List<Vector2> b, float share, List<Vector2> result)
    {
        float lengthA = Length(a), lengthB = Length(b), at = 0;
        int i = 0, j = 0;
        float goneA = 0, goneB = 0;
        while (true)
        {
            var p = Along(a, i, goneA, at * lengthA);
            var q = Along(b, j, goneB, at * lengthB);
            result.Add(p + (q - p) * share);
            float nextA = i + 1 < a.Count - 1 ? (goneA + Vector2.Distance(a[i], a[i + 1])) / lengthA : 1;
            float nextB = j + 1 < b.Count - 1 ? (goneB + Vector2.Distance(b[j], b[j + 1])) / lengthB : 1;
            at = MathF.Min(nextA, nextB);
            if (!(at < 1)) return;
            if (nextA <= at) goneA += Vector2.Distance(a[i], a[++i]);
            if (nextB <= at) goneB += Vector2.Distance(b[j], b[++j]);
        }
    }

    static Vector2 Along(List<Vector2> line, int piece, float gone, float way)
    {
        float length = Vector2.Distance(line[piece], line[piece + 1]);
        return length < 1e-7f ? line[piece] : Vector2.Lerp(line[piece], line[piece + 1], Math.Clamp((way - gone) / length, 0, 1));
    }

    static float Length(List<Vector2> line)
    {
        float sum = 0;
        for (int i = 1; i < line.Count; i++) sum += Vector2.Distance(line[i - 1], line[i]);
        return MathF.Max(sum, 1e-6f);
    }
}
