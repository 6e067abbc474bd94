using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Renders signed distance fields, which store the distance of every pixel from the edge of a glyph. 128 lies on the edge; higher values are inside.</summary>
static class SignedDistanceField
{
    /// <summary>Pixels per em.</summary>
    public const int Scale = 96;
    /// <summary>Largest distance from the edge that can be stored, in pixels.</summary>
    public const int Reach = 8;

    static readonly Vector<float> next = Vector<float>.Indices;
    [ThreadStatic] static float[] distances;
    [ThreadStatic] static int[] windings;

    /// <summary>Renders the field of an outline. Its lower left corner lies at <paramref name="origin"/>, in fractions of the em.</summary>
    public static void Draw(Outline outline, Vector2 origin, byte[] pixels, int stride, int left, int bottom, int width, int height)
    {
        // Rows are longer than the field, so that whole vectors fit at their end.
        int row = width + Vector<float>.Count, size = row * height;
        if (distances == null || distances.Length < size) distances = new float[size];
        if (windings == null || windings.Length < (width + 1) * height) windings = new int[(width + 1) * height];
        distances.AsSpan(0, size).Fill(Reach * Reach * 4);
        windings.AsSpan(0, (width + 1) * height).Clear();
        float pen = outline.pen * Scale, grow = outline.grow * Scale;
        foreach (var edge in outline.edges)
        {
            var last = (edge[^1] - origin) * Scale;
            foreach (var point in CollectionsMarshal.AsSpan(edge))
            {
                var here = (point - origin) * Scale;
                Near(last, here, width, height, row, Reach + MathF.Abs(grow) + 1);
                Cross(last, here, width, height);
                last = here;
            }
        }
        foreach (var line in outline.lines)
            for (int i = 0; i < line.Count; i++)
                Near((line[Math.Max(i - 1, 0)] - origin) * Scale, (line[i] - origin) * Scale, width, height, row, Reach + pen + 1);
        for (int y = 0; y < height; y++)
        {
            int winding = 0;
            for (int x = 0; x < width; x++)
            {
                winding += windings[y * (width + 1) + x];
                float distance = MathF.Sqrt(distances[y * row + x]);
                float inside = outline.lines.Count > 0 ? pen - distance : winding != 0 ? distance : -distance;
                pixels[(bottom + y) * stride + left + x] = (byte)Math.Clamp(128 + (inside + grow) * (127f / Reach) + 0.5f, 0, 255);
            }
        }
    }

    /// <summary>Updates the smallest squared distance to the edge for all pixels near a segment. Fully optimised from the first call on, because the first glyphs should be fast, too.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Near(Vector2 a, Vector2 b, int width, int height, int row, float reach)
    {
        int x0 = Math.Max((int)(MathF.Min(a.X, b.X) - reach), 0), x1 = Math.Min((int)(MathF.Max(a.X, b.X) + reach), width - 1);
        int y0 = Math.Max((int)(MathF.Min(a.Y, b.Y) - reach), 0), y1 = Math.Min((int)(MathF.Max(a.Y, b.Y) + reach), height - 1);
        var way = b - a;
        float square = way.LengthSquared(), scale = square > 0 ? 1 / square : 0;
        for (int y = y0; y <= y1; y++)
        {
            float py = y + 0.5f - a.Y;
            for (int x = x0; x <= x1; x += Vector<float>.Count)
            {
                var px = next + new Vector<float>(x + 0.5f - a.X);
                var t = Vector.Min(Vector.Max((px * way.X + new Vector<float>(py * way.Y)) * scale, Vector<float>.Zero), Vector<float>.One);
                var dx = px - t * way.X;
                var dy = new Vector<float>(py) - t * way.Y;
                var places = distances.AsSpan(y * row + x);
                Vector.Min(new Vector<float>(places), dx * dx + dy * dy).CopyTo(places);
            }
        }
    }

    /// <summary>Notes in which pixel a segment crosses each row, and in which direction.</summary>
    static void Cross(Vector2 a, Vector2 b, int width, int height)
    {
        int direction = a.Y < b.Y ? 1 : -1;
        if (direction < 0) (a, b) = (b, a);
        int from = Math.Max((int)MathF.Ceiling(a.Y - 0.5f), 0), to = Math.Min((int)MathF.Ceiling(b.Y - 0.5f), height);
        for (int y = from; y < to; y++)
        {
            float x = a.X + (b.X - a.X) * (y + 0.5f - a.Y) / (b.Y - a.Y);
            windings[y * (width + 1) + Math.Clamp((int)MathF.Ceiling(x - 0.5f), 0, width)] += direction;
        }
    }
}
