using System.Numerics;
using System.Runtime.InteropServices;
using Engine.Shapes;

namespace Engine;

/// <summary>Splits outlines into flat convex pieces, and cuts holes into them.</summary>
static class Carving
{
    /// <summary>In metres. An outline counts as flat if none of its corners deviates more than this.</summary>
    const float FlatnessTolerance = 0.01f;
    /// <summary>In square metres. Pieces with less than half of this area are dropped.</summary>
    const float MinDoubleArea = 1e-4f;

    /// <summary>Returns twice the area as seen from above; positive if the outline runs counterclockwise.</summary>
    static float GetDoubleArea(List<Vector3> outline)
    {
        float area = 0;
        for (int i = 0; i < outline.Count; i++) area += Cross(outline[i], outline[(i + 1) % outline.Count]);
        return area;
    }

    static float Cross(Vector3 a, Vector3 b) => a.X * b.Z - a.Z * b.X;

    /// <summary>Returns twice the area of a triangle as seen from above; positive if it runs counterclockwise.</summary>
    static float GetDoubleArea(Vector3 a, Vector3 b, Vector3 c) => Cross(b - a, c - a);

    /// <summary>Returns the flat convex pieces of an outline, counterclockwise.</summary>
    public static List<List<Vector3>> SplitIntoConvexPieces(List<Vector3> outline)
    {
        outline = [.. outline];
        if (GetDoubleArea(outline) < 0) outline.Reverse();
        if (IsConvex(outline) && IsFlat(outline)) return GetDoubleArea(outline) < MinDoubleArea ? [] : [outline];

        var indices = new List<int>();
        EarClipping.Triangulate(CollectionsMarshal.AsSpan(outline), -Axis.Up, 0, indices);
        var pieces = indices.Chunk(3).Select(ear => ear.Select(i => outline[i]).ToList()).ToList();
        pieces.RemoveAll(p => GetDoubleArea(p) < MinDoubleArea);
        return pieces;
    }

    static Vector3 GetPrevious(List<Vector3> outline, int i) => outline[(i + outline.Count - 1) % outline.Count];

    static bool IsConvex(List<Vector3> outline)
    {
        for (int i = 0; i < outline.Count; i++)
            if (GetDoubleArea(GetPrevious(outline, i), outline[i], outline[(i + 1) % outline.Count]) < 0) return false;
        return true;
    }

    static bool IsFlat(List<Vector3> outline)
    {
        var up = Vector3.Zero;
        for (int i = 0; i < outline.Count; i++) up += Vector3.Cross(outline[(i + 1) % outline.Count], outline[i]);
        up = up.Normalized();
        return outline.TrueForAll(p => MathF.Abs(Vector3.Dot(p - outline[0], up)) < FlatnessTolerance);
    }

    /// <summary>Adds what remains of a convex piece around a convex hole, again in convex pieces; the piece itself if the obstacle does not block it.</summary>
    public static void Subtract(List<Vector3> piece, Vector2[] hole, NavObstacle obstacle, List<List<Vector3>> result)
    {
        int oldCount = result.Count;
        var remaining = piece;
        for (int i = 0; i < hole.Length && remaining.Count > 0; i++)
        {
            Vector2 corner = hole[i], along = (hole[(i + 1) % hole.Length] - corner).Normalized();
            var (inside, outside) = Split(remaining, corner, new Vector2(-along.Y, along.X));
            if (outside.Count > 2 && GetDoubleArea(outside) > MinDoubleArea) result.Add(outside);
            remaining = inside.Count > 2 && GetDoubleArea(inside) > MinDoubleArea ? inside : [];
        }
        if (remaining.Count > 0 && remaining.Exists(p => obstacle.Blocks(p.Y))) return;
        result.RemoveRange(oldCount, result.Count - oldCount);
        result.Add(piece);
    }

    static (List<Vector3> inside, List<Vector3> outside) Split(List<Vector3> piece, Vector2 pointOnLine, Vector2 inward)
    {
        List<Vector3> inside = [], outside = [];
        for (int i = 0; i < piece.Count; i++)
        {
            Vector3 a = piece[i], b = piece[(i + 1) % piece.Count];
            float da = Vector2.Dot(NavGraph.Flatten(a) - pointOnLine, inward), db = Vector2.Dot(NavGraph.Flatten(b) - pointOnLine, inward);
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
