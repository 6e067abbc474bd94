using System.Numerics;

namespace Engine;

/// <summary>The shape of a letter, in shares of the em: closed edges of what is filled, and lines drawn with a pen.</summary>
sealed class Outline
{
    public readonly List<List<Vector2>> edges = [];
    public readonly List<List<Vector2>> lines = [];
    /// <summary>Half the width of the pen.</summary>
    public float pen;
    /// <summary>Moves every edge outwards, or inwards when negative.</summary>
    public float grow;

    /// <summary>Smooth pieces become chords that stray from them by less than this.</summary>
    const float Chord = 0.001f;

    public static void Curve(List<Vector2> line, Vector2 control, Vector2 end)
    {
        var start = line[^1];
        int steps = Steps((start - 2 * control + end).Length() / 4);
        for (int i = 1; i <= steps; i++)
        {
            float t = i / (float)steps, r = 1 - t;
            line.Add(start * r * r + control * 2 * t * r + end * t * t);
        }
    }

    public static void Curve(List<Vector2> line, Vector2 a, Vector2 b, Vector2 end)
    {
        var start = line[^1];
        int steps = Steps(MathF.Max((start - 2 * a + b).Length(), (a - 2 * b + end).Length()) * 0.75f);
        for (int i = 1; i <= steps; i++)
        {
            float t = i / (float)steps, r = 1 - t;
            line.Add(start * r * r * r + a * 3 * t * r * r + b * 3 * t * t * r + end * t * t * t);
        }
    }

    static int Steps(float bend) => Math.Clamp((int)MathF.Ceiling(MathF.Sqrt(bend / Chord)), 2, 24);

    /// <summary>How wide the strokes of a letter are that has only one width, from what it covers and how long its edge is.</summary>
    public float Stem
    {
        get
        {
            float area = 0, around = 0;
            foreach (var edge in edges)
            {
                area += Area(edge);
                for (int i = 0; i < edge.Count; i++) around += Vector2.Distance(edge[i], edge[(i + 1) % edge.Count]);
            }
            // A bar of width w and length l covers w * l and has an edge of 2 * (w + l).
            float half = around / 2;
            return (half - MathF.Sqrt(MathF.Max(half * half - 4 * MathF.Abs(area), 0))) / 2;
        }
    }

    /// <summary>Positive when the edge runs counter-clockwise.</summary>
    public static float Area(List<Vector2> edge)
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
