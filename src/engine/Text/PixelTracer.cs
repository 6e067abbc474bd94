/*
 * Turns an outline into a boolean grid in which strokes are whole pixels thick. Draw scales a copy
 * of the edges, calls Fit for rows and then for columns, and samples the result with Cover. Fit
 * takes its strokes from Strokes, which pairs the pieces found by Sides, and their pixel positions
 * from Places, then shifts or stretches all points to match. It changes the edge lists in place,
 * so the second call and the bounding box work on points already moved.
 */
using System.Numerics;

namespace Engine;

/// <summary>Puts the outline of a letter on a grid: strokes that run along it become whole pixels and stay apart, the rest follows them.</summary>
static class PixelTracer
{
    /// <summary>Shares of the em: what is shorter is no stroke, what is wider is a face.</summary>
    const float Shortest = 0.1f, Widest = 0.17f;
    /// <summary>How far a line may lean and still run along the grid.</summary>
    const float Lean = 0.12f;
    /// <summary>Strokes at nearly the same height are one line, in pixels.</summary>
    const float Together = 0.4f;
    /// <summary>
    /// Samples per pixel in each direction: of the 16 in a pixel, at least 8 must be inside to set
    /// it.
    /// </summary>
    const int Samples = 4;
    const float Filled = 0.5f;

    /// <summary>
    /// At is the position across the grid direction, From and To the extent along it, in pixels.
    /// Forward tells the two sides of a stroke apart, as the edge runs along them in opposite
    /// directions.
    /// </summary>
    readonly record struct Side(float At, float From, float To, bool Forward);
    record struct Stroke(float Low, float High, float Weight)
    {
        public readonly float Middle => (Low + High) / 2;
    }

    /// <summary>Rows from the lowest; the first pixel stands at left and bottom of the letter's origin.</summary>
    public static bool[,] Draw(Outline outline, float em, out int left, out int bottom)
    {
        var edges = outline.edges.ConvertAll(edge => edge.ConvertAll(p => p * em));
        Fit(edges, em, false);
        Fit(edges, em, true);
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var point in edges.SelectMany(e => e)) (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
        (left, bottom) = ((int)MathF.Floor(min.X), (int)MathF.Floor(min.Y));
        int width = (int)MathF.Ceiling(max.X) - left, height = (int)MathF.Ceiling(max.Y) - bottom;
        var pixels = new bool[Math.Max(height, 0), Math.Max(width, 0)];
        for (int y = 0; y < height; y++)
        {
            var covered = new int[width];
            for (int sample = 0; sample < Samples; sample++) Cover(edges, bottom + y + (sample + 0.5f) / Samples, left, covered);
            for (int x = 0; x < width; x++) pixels[y, x] = covered[x] >= Samples * Samples * Filled;
        }
        return pixels;
    }

    /// <summary>Counts the samples of a row that lie inside.</summary>
    static void Cover(List<List<Vector2>> edges, float y, int left, int[] covered)
    {
        var crossings = new List<(float x, int turn)>();
        foreach (var edge in edges)
            for (int i = 0; i < edge.Count; i++)
            {
                Vector2 a = edge[i], b = edge[(i + 1) % edge.Count];
                // An end exactly at y counts as below, so a corner shared by two lines is not
                // counted twice. Level lines are skipped too, which keeps the division below from
                // dividing by zero.
                if (a.Y <= y == b.Y <= y) continue;
                crossings.Add((a.X + (b.X - a.X) * (y - a.Y) / (b.Y - a.Y), a.Y < b.Y ? 1 : -1));
            }
        crossings.Sort();
        int wound = 0;
        for (int i = 0; i + 1 < crossings.Count; i++)
        {
            // Overlapping shapes that turn the same way stay filled; a hole must turn the other
            // way to bring the sum to zero.
            wound += crossings[i].turn;
            if (wound == 0) continue;
            // Sample k has its centre at (k + 0.5) / 4, so these are the first samples at or
            // beyond each crossing. A span from 1.0 to 2.0 gives 4 and 8: samples 4 to 7, all in
            // pixel 1.
            int from = (int)MathF.Ceiling((crossings[i].x - left) * Samples - 0.5f), to = (int)MathF.Ceiling((crossings[i + 1].x - left) * Samples - 0.5f);
            for (int sample = Math.Max(from, 0); sample < to && sample < covered.Length * Samples; sample++) covered[sample / Samples]++;
        }
    }

    // ---- strokes

    /// <summary>Moves everything in one direction so that the strokes across it fill rows of pixels.</summary>
    static void Fit(List<List<Vector2>> edges, float em, bool columns)
    {
        var strokes = Strokes(edges, em, columns);
        if (strokes.Count == 0) return;
        // All strokes of one direction get the same thickness, averaged with longer ones counting
        // more, and never less than a pixel.
        int width = Math.Max(1, (int)MathF.Round(strokes.Sum(s => (s.High - s.Low) * s.Weight) / strokes.Sum(s => s.Weight)));
        var places = Places(strokes, width);
        foreach (var edge in edges)
            for (int i = 0; i < edge.Count; i++)
                edge[i] = columns ? edge[i] with { X = Move(edge[i].X) } : edge[i] with { Y = Move(edge[i].Y) };

        float Move(float at)
        {
            // Relies on the ascending order of the strokes. Points inside a stroke scale to its
            // new thickness, points between two strokes stretch with the gap, and points beyond
            // the outer ones only shift. With strokes 0.2 to 1.4 and 5.1 to 6.3 placed at 0 and 5
            // with width 1, 3.25 lies halfway through the gap and moves to 3.
            int n = strokes.FindIndex(s => at < s.High);
            if (n < 0) return at - strokes[^1].High + places[^1] + width;
            var stroke = strokes[n];
            if (at >= stroke.Low) return places[n] + (at - stroke.Low) / (stroke.High - stroke.Low) * width;
            if (n == 0) return at - stroke.Low + places[0];
            float before = strokes[n - 1].High;
            return places[n - 1] + width + (at - before) / (stroke.Low - before) * (places[n] - places[n - 1] - width);
        }
    }

    /// <summary>The pixel at which each begins: near to where it was, with one between it and the next where there was room.</summary>
    static int[] Places(List<Stroke> strokes, int width)
    {
        var blocks = new List<(float sum, float weight, int count)>();
        var needed = new int[strokes.Count];
        for (int i = 0; i < strokes.Count; i++)
        {
            // Subtracting the least distance from the first stroke leaves offsets that only must
            // not decrease. With width 1 and equal weights, middles 1.0 and 2.2 give 0.5 and -0.3;
            // they merge to 0.1, round to 0 and are placed at 0 and 2, with pixel 1 free.
            if (i > 0) needed[i] = needed[i - 1] + width + 1;
            float wish = strokes[i].Middle - width / 2f - needed[i];
            blocks.Add((wish * strokes[i].Weight, strokes[i].Weight, 1));
            // Who stands in the way of others moves with them.
            while (blocks.Count > 1 && blocks[^2].sum / blocks[^2].weight > blocks[^1].sum / blocks[^1].weight)
            {
                var (a, b) = (blocks[^2], blocks[^1]);
                blocks.RemoveAt(blocks.Count - 1);
                blocks[^1] = (a.sum + b.sum, a.weight + b.weight, a.count + b.count);
            }
        }
        var places = new int[strokes.Count];
        int n = 0;
        // A block shares one rounded offset, so rounding cannot use up the free pixel between its
        // strokes.
        foreach (var (sum, weight, count) in blocks)
            for (int i = 0; i < count; i++, n++) places[n] = (int)MathF.Round(sum / weight) + needed[n];
        return places;
    }

    static List<Stroke> Strokes(List<List<Vector2>> edges, float em, bool columns)
    {
        var sides = Sides(edges, em, columns);
        var found = new List<Stroke>();
        foreach (var low in sides)
        {
            // Takes the nearest opposite side above that is close enough and runs beside this one
            // for more than half the shortest length.
            var above = sides.Where(s => s.Forward != low.Forward && s.At > low.At && s.At - low.At < Widest * em && Overlap(s, low) > Shortest * em / 2).OrderBy(s => s.At).ToList();
            if (above.Count == 0) continue;
            var high = above[0];
            float middle = (Math.Max(low.From, high.From) + Math.Min(low.To, high.To)) / 2, between = (low.At + high.At) / 2;
            // The space between two strokes also has opposite sides; only a midpoint inside the
            // letter makes the pair a stroke.
            if (IsInside(edges, columns ? new Vector2(between, middle) : new Vector2(middle, between))) found.Add(new Stroke(low.At, high.At, Overlap(low, high)));
        }
        found.Sort((a, b) => a.Middle.CompareTo(b.Middle));
        var strokes = new List<Stroke>();
        foreach (var stroke in found)
        {
            // Sorting by middle makes it enough to compare with the last stroke. Merged edges are
            // weighted means, so long strokes move less than short ones.
            if (strokes.Count > 0 && (stroke.Middle - strokes[^1].Middle < Together || stroke.Low <= strokes[^1].High))
            {
                var last = strokes[^1];
                float weight = last.Weight + stroke.Weight;
                strokes[^1] = new Stroke((last.Low * last.Weight + stroke.Low * stroke.Weight) / weight, (last.High * last.Weight + stroke.High * stroke.Weight) / weight, weight);
            }
            else strokes.Add(stroke);
        }
        return strokes;
    }

    /// <summary>
    /// Negative when the two do not meet.
    /// </summary>
    static float Overlap(Side a, Side b) => Math.Min(a.To, b.To) - Math.Max(a.From, b.From);

    /// <summary>Pieces of the edge that run along the grid.</summary>
    static List<Side> Sides(List<List<Vector2>> edges, float em, bool columns)
    {
        var sides = new List<Side>();
        foreach (var edge in edges)
        {
            float from = 0, to = 0, sum = 0, length = 0;
            // The extra round past the last point only closes a piece that is still open.
            for (int i = 0; i <= edge.Count; i++)
            {
                Vector2 a = edge[i % edge.Count], b = edge[(i + 1) % edge.Count];
                // Swapping the axes lets the code below treat columns as rows.
                if (columns) (a, b) = (new Vector2(a.Y, a.X), new Vector2(b.Y, b.X));
                float way = b.X - a.X;
                bool along = i < edge.Count && MathF.Abs(b.Y - a.Y) <= MathF.Abs(way) * Lean && way != 0;
                // A piece also ends where the edge turns back, so that it has a single direction.
                if (length > 0 && (!along || way > 0 != to > from)) End();
                if (!along) continue;
                if (length == 0) from = a.X;
                to = b.X;
                // Weighting by length makes At the mean height of the whole piece.
                sum += (a.Y + b.Y) / 2 * MathF.Abs(way);
                length += MathF.Abs(way);
            }

            void End()
            {
                if (length >= Shortest * em) sides.Add(new Side(sum / length, Math.Min(from, to), Math.Max(from, to), to > from));
                (sum, length) = (0, 0);
            }
        }
        return sides;
    }

    static bool IsInside(List<List<Vector2>> edges, Vector2 point)
    {
        int wound = 0;
        foreach (var edge in edges)
            for (int i = 0; i < edge.Count; i++)
            {
                Vector2 a = edge[i], b = edge[(i + 1) % edge.Count];
                // The height test comes first, so a level line never reaches the division.
                // Crossings to the right of the point are summed, under the same rule as in Cover.
                if (a.Y <= point.Y != b.Y <= point.Y && a.X + (b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y) > point.X) wound += a.Y < b.Y ? 1 : -1;
            }
        return wound != 0;
    }
}
