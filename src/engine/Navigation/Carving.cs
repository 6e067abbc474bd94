using System.Numerics;
using System.Runtime.InteropServices;
using Engine.Shapes;

namespace Engine;

/// <summary>Splits outlines into flat convex pieces, and cuts holes into them.</summary>
static class Carving
{
    /// <summary>In metres. An outline counts as flat if none of its corners deviates more than this.</summary>
    const float Flatness = 0.01f;
    /// <summary>In square metres. Pieces with less than half of this area are dropped.</summary>
    const float Crumb = 1e-4f;

    /// <summary>Twice the area as seen from above; positive if the outline runs counterclockwise.</summary>
    static float Area(List<Vector3> around)
    {
        float area = 0;
        for (int i = 0; i < around.Count; i++) area += Cross(around[i], around[(i + 1) % around.Count]);
        return area;
    }

    static float Cross(Vector3 a, Vector3 b) => a.X * b.Z - a.Z * b.X;

    /// <summary>Twice the area of a triangle as seen from above; positive if it runs counterclockwise.</summary>
    static float Turn(Vector3 a, Vector3 b, Vector3 c) => Cross(b - a, c - a);

    /// <summary>Returns the flat convex pieces of an outline, counterclockwise.</summary>
    public static List<List<Vector3>> ConvexPieces(List<Vector3> around)
    {
        around = [.. around];
        if (Area(around) < 0) around.Reverse();
        if (IsConvex(around) && IsFlat(around)) return [around];

        var indices = new List<int>();
        EarClipping.Triangulate(CollectionsMarshal.AsSpan(around), -Axis.Up, 0, indices);
        var pieces = indices.Chunk(3).Select(ear => ear.Select(i => around[i]).ToList()).ToList();
        pieces.RemoveAll(p => Area(p) < Crumb);
        return pieces;
    }

    static Vector3 Before(List<Vector3> around, int i) => around[(i + around.Count - 1) % around.Count];

    static bool IsConvex(List<Vector3> around)
    {
        for (int i = 0; i < around.Count; i++)
            if (Turn(Before(around, i), around[i], around[(i + 1) % around.Count]) < 0) return false;
        return true;
    }

    static bool IsFlat(List<Vector3> around)
    {
        var up = Vector3.Zero;
        for (int i = 0; i < around.Count; i++) up += Vector3.Cross(around[(i + 1) % around.Count], around[i]);
        up = up.Normalized();
        return around.TrueForAll(p => MathF.Abs(Vector3.Dot(p - around[0], up)) < Flatness);
    }

    /// <summary>Adds what remains of a convex piece around a convex hole, again in convex pieces; the piece itself if the obstacle does not block it.</summary>
    public static void Subtract(List<Vector3> piece, Vector2[] hole, NavObstacle obstacle, List<List<Vector3>> left)
    {
        int before = left.Count;
        var rest = piece;
        for (int i = 0; i < hole.Length && rest.Count > 0; i++)
        {
            Vector2 from = hole[i], along = (hole[(i + 1) % hole.Length] - from).Normalized();
            var (inside, outside) = Split(rest, from, new Vector2(-along.Y, along.X));
            if (outside.Count > 2 && Area(outside) > Crumb) left.Add(outside);
            rest = inside.Count > 2 && Area(inside) > Crumb ? inside : [];
        }
        if (rest.Count > 0 && rest.Exists(p => obstacle.Blocks(p.Y))) return;
        left.RemoveRange(before, left.Count - before);
        left.Add(piece);
    }

    static (List<Vector3> inside, List<Vector3> outside) Split(List<Vector3> piece, Vector2 from, Vector2 inward)
    {
        List<Vector3> inside = [], outside = [];
        for (int i = 0; i < piece.Count; i++)
        {
            Vector3 a = piece[i], b = piece[(i + 1) % piece.Count];
            float da = Vector2.Dot(NavGraph.Flat(a) - from, inward), db = Vector2.Dot(NavGraph.Flat(b) - from, inward);
            if (da >= 0) inside.Add(a);
            if (da <= 0) outside.Add(a);
            if (da * db >= 0) continue;
            var crossing = Vector3.Lerp(a, b, da / (da - db));
            inside.Add(crossing);
            outside.Add(crossing);
        }
        return (inside, outside);
    }
}
