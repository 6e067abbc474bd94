using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Renders signed distance fields, which store the distance of every pixel from the edge of a glyph. 128 lies on the edge; higher values are inside.</summary>
static class SignedDistanceField
{
    public const int PixelsPerEm = 96;
    /// <summary>Largest distance from the edge that can be stored, in pixels.</summary>
    public const int MaxDistance = 8;

    static readonly Vector<float> laneOffsets = Vector<float>.Indices;
    [ThreadStatic] static float[] distances;
    [ThreadStatic] static int[] windings;

    /// <summary>Renders the field of an outline. Its lower left corner lies at <paramref name="origin"/>, in fractions of the em.</summary>
    public static void Render(Outline outline, Vector2 origin, byte[] pixels, int stride, int left, int bottom, int width, int height)
    {
        // Rows are longer than the field, so that whole vectors fit at their end.
        int rowLength = width + Vector<float>.Count, size = rowLength * height;
        if (distances == null || distances.Length < size) distances = new float[size];
        if (windings == null || windings.Length < (width + 1) * height) windings = new int[(width + 1) * height];
        distances.AsSpan(0, size).Fill(MaxDistance * MaxDistance * 4);
        windings.AsSpan(0, (width + 1) * height).Clear();
        float penRadius = outline.PenRadius * PixelsPerEm, growth = outline.Growth * PixelsPerEm;
        foreach (var edge in outline.Edges)
        {
            var last = (edge[^1] - origin) * PixelsPerEm;
            foreach (var point in CollectionsMarshal.AsSpan(edge))
            {
                var current = (point - origin) * PixelsPerEm;
                UpdateDistances(last, current, width, height, rowLength, MaxDistance + MathF.Abs(growth) + 1);
                AddCrossings(last, current, width, height);
                last = current;
            }
        }
        foreach (var line in outline.Lines)
            for (int i = 0; i < line.Count; i++)
                UpdateDistances((line[Math.Max(i - 1, 0)] - origin) * PixelsPerEm, (line[i] - origin) * PixelsPerEm, width, height, rowLength, MaxDistance + penRadius + 1);
        for (int y = 0; y < height; y++)
        {
            int winding = 0;
            for (int x = 0; x < width; x++)
            {
                winding += windings[y * (width + 1) + x];
                float distance = MathF.Sqrt(distances[y * rowLength + x]);
                float inside = outline.Lines.Count > 0 ? penRadius - distance : winding != 0 ? distance : -distance;
                pixels[(bottom + y) * stride + left + x] = (byte)Math.Clamp(128 + (inside + growth) * (127f / MaxDistance) + 0.5f, 0, 255);
            }
        }
    }

    /// <summary>Updates the smallest squared distance to the edge for all pixels near a segment. Fully optimised from the first call on, because the first glyphs should be fast, too.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void UpdateDistances(Vector2 a, Vector2 b, int width, int height, int rowLength, float reach)
    {
        int x0 = Math.Max((int)(MathF.Min(a.X, b.X) - reach), 0), x1 = Math.Min((int)(MathF.Max(a.X, b.X) + reach), width - 1);
        int y0 = Math.Max((int)(MathF.Min(a.Y, b.Y) - reach), 0), y1 = Math.Min((int)(MathF.Max(a.Y, b.Y) + reach), height - 1);
        var segment = b - a;
        float squaredLength = segment.LengthSquared(), scale = squaredLength > 0 ? 1 / squaredLength : 0;
        for (int y = y0; y <= y1; y++)
        {
            float py = y + 0.5f - a.Y;
            for (int x = x0; x <= x1; x += Vector<float>.Count)
            {
                var px = laneOffsets + new Vector<float>(x + 0.5f - a.X);
                var t = Vector.Min(Vector.Max((px * segment.X + new Vector<float>(py * segment.Y)) * scale, Vector<float>.Zero), Vector<float>.One);
                var dx = px - t * segment.X;
                var dy = new Vector<float>(py) - t * segment.Y;
                var distanceRow = distances.AsSpan(y * rowLength + x);
                Vector.Min(new Vector<float>(distanceRow), dx * dx + dy * dy).CopyTo(distanceRow);
            }
        }
    }

    /// <summary>Notes in which pixel a segment crosses each row, and in which direction.</summary>
    static void AddCrossings(Vector2 a, Vector2 b, int width, int height)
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
