using System.Numerics;

namespace Engine;

/// <summary>The shape of a glyph, in fractions of the em: closed edges of filled areas, and lines drawn with a pen.</summary>
sealed class Outline
{
    public readonly List<List<Vector2>> Edges = [];
    public readonly List<List<Vector2>> Lines = [];
    /// <summary>Half the width of the pen.</summary>
    public float PenRadius;
    /// <summary>How far all edges move outwards; negative values move them inwards.</summary>
    public float Growth;

    /// <summary>Largest deviation of a curve from the straight lines that replace it.</summary>
    const float MaxCurveError = 0.001f;

    public static void AddCurve(List<Vector2> line, Vector2 control, Vector2 end)
    {
        var start = line[^1];
        int steps = CountSteps((start - 2 * control + end).Length() / 4);
        for (int i = 1; i <= steps; i++)
        {
            float t = i / (float)steps, r = 1 - t;
            line.Add(start * r * r + control * 2 * t * r + end * t * t);
        }
    }

    public static void AddCurve(List<Vector2> line, Vector2 a, Vector2 b, Vector2 end)
    {
        var start = line[^1];
        int steps = CountSteps(MathF.Max((start - 2 * a + b).Length(), (a - 2 * b + end).Length()) * 0.75f);
        for (int i = 1; i <= steps; i++)
        {
            float t = i / (float)steps, r = 1 - t;
            line.Add(start * r * r * r + a * 3 * t * r * r + b * 3 * t * t * r + end * t * t * t);
        }
    }

    static int CountSteps(float deviation) => Math.Clamp((int)MathF.Ceiling(MathF.Sqrt(deviation / MaxCurveError)), 2, 24);

    /// <summary>Width of the strokes, calculated from the area and the length of the edge. Only correct if all strokes are equally wide.</summary>
    public float StrokeWidth
    {
        get
        {
            float area = 0, perimeter = 0;
            foreach (var edge in Edges)
            {
                area += GetArea(edge);
                for (int i = 0; i < edge.Count; i++) perimeter += Vector2.Distance(edge[i], edge[(i + 1) % edge.Count]);
            }
            // A bar of width w and length l has the area w * l and the perimeter 2 * (w + l).
            float halfPerimeter = perimeter / 2;
            return (halfPerimeter - MathF.Sqrt(MathF.Max(halfPerimeter * halfPerimeter - 4 * MathF.Abs(area), 0))) / 2;
        }
    }

    /// <summary>Returns the area, which is positive if the edge runs counterclockwise.</summary>
    public static float GetArea(List<Vector2> edge)
    {
        float sum = 0;
        var last = edge[^1];
        foreach (var point in edge)
        {
            sum += last.X * point.Y - point.X * last.Y;
            last = point;
        }
        return sum / 2;
    }
}
