using System.Numerics;

namespace Engine;

/// <summary>Takes outlines apart into flat convex pieces, by ear clipping, and cuts holes into them.</summary>
static class Carving
{
    const float Flatness = 0.01f;
    const float Crumb = 1e-4f;

    /// <summary>Twice the area seen from above; positive when counterclockwise.</summary>
    static float Area(List<Vector3> around)
    {
        float area = 0;
        for (int i = 0; i < around.Count; i++) area += Cross(around[i], around[(i + 1) % around.Count]);
        return area;
    }

    static float Cross(Vector3 a, Vector3 b) => a.X * b.Z - a.Z * b.X;

    /// <summary>Twice the area of a triangle; positive when counterclockwise.</summary>
    static float Turn(Vector3 a, Vector3 b, Vector3 c) => Cross(b - a, c - a);

    /// <summary>Flat convex pieces of an outline, counterclockwise.</summary>
    public static List<List<Vector3>> ConvexPieces(List<Vector3> around)
    {
        around = [.. around];
        if (Area(around) < 0) around.Reverse();
        if (IsConvex(around) && IsFlat(around)) return [around];

        // Ears first: a corner that holds no other one is cut off, until three are left.
        var pieces = new List<List<Vector3>>();
        while (around.Count > 3)
        {
            int ear = 0;
            while (ear < around.Count && !IsEar(around, ear)) ear++;
            if (ear == around.Count) break;
            pieces.Add([Before(around, ear), around[ear], around[(ear + 1) % around.Count]]);
            around.RemoveAt(ear);
        }
        if (around.Count == 3) pieces.Add(around);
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
        up = up.Unit();
        return around.TrueForAll(p => MathF.Abs(Vector3.Dot(p - around[0], up)) < Flatness);
    }

    static bool IsEar(List<Vector3> around, int i)
    {
        Vector3 a = Before(around, i), b = around[i], c = around[(i + 1) % around.Count];
        float area = Turn(a, b, c);
        if (area < 0) return false;
        if (area == 0) return true;
        foreach (var p in around)
            if (p != a && p != b && p != c && Turn(a, b, p) >= 0 && Turn(b, c, p) >= 0 && Turn(c, a, p) >= 0) return false;
        return true;
    }

    /// <summary>What is left of a convex piece around a convex hole, again in convex pieces; the piece itself when they do not meet.</summary>
    public static void Subtract(List<Vector3> piece, Vector2[] hole, NavObstacle obstacle, List<List<Vector3>> left)
    {
        int before = left.Count;
        var rest = piece;
        for (int i = 0; i < hole.Length && rest.Count > 0; i++)
        {
            Vector2 from = hole[i], along = (hole[(i + 1) % hole.Length] - from).Unit();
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
            float da = Vector2.Dot(Ground.Flat(a) - from, inward), db = Vector2.Dot(Ground.Flat(b) - from, inward);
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
