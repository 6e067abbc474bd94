using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Rasterises the outline of a glyph with hinting: strokes along the grid become whole pixels and stay separate, and the rest of the outline follows them.</summary>
static class GlyphRasteriser
{
    /// <summary>Edges shorter than this are not part of a stroke, as a fraction of the em.</summary>
    const float Shortest = 0.1f;
    /// <summary>Anything wider is an area, not a stroke, as a fraction of the em.</summary>
    const float Widest = 0.17f;
    /// <summary>Largest slope of an edge that still counts as running along the grid.</summary>
    const float Lean = 0.12f;
    /// <summary>Strokes whose centres are closer than this are treated as one, in pixels.</summary>
    const float Together = 0.4f;
    /// <summary>What extends less than this beyond the outermost stroke is aligned with it, in pixels.</summary>
    const float Beside = 0.9f;
    /// <summary>Parts of a glyph that overlap by this fraction of the narrower one are hinted together.</summary>
    const float Shared = 0.35f;
    /// <summary>Factor on the width of strokes, because light on dark looks wider than it is.</summary>
    const float Thinner = 0.85f;
    /// <summary>Samples for each pixel in both directions.</summary>
    const int Samples = 4;
    /// <summary>A pixel is set if at least this fraction of it is covered.</summary>
    const float Filled = 0.5f;
    /// <summary>The same where small gaps have to stay open.</summary>
    const float Open = 0.55f;
    /// <summary>How much worse a wrong stroke width is than a wrong gap width.</summary>
    const float Heavy = 3;
    /// <summary>The same where strokes thinner than a pixel must not break.</summary>
    public const float Touched = 0.2f;

    readonly record struct Side(float At, float From, float To, bool Forward);
    record struct Stroke(float Low, float High, float Weight)
    {
        public readonly float Middle => (Low + High) / 2;
    }

    /// <summary>Draws a pixel glyph on a finer grid, with slopes instead of steps, and strokes of an even width.</summary>
    public static bool[,] Enlarge(bool[,] pixels, float times)
    {
        int height = (int)MathF.Round(pixels.GetLength(0) * times), width = (int)MathF.Round(pixels.GetLength(1) * times);
        var edges = Around(pixels).ConvertAll(edge => edge.ConvertAll(p => p * times));
        Hint(edges, height, false, Wide);
        Hint(edges, height, true, Wide);
        return Fill(edges, 0, 0, width, height);

        // Whole pixels become whole pixels and half a pixel is dropped, so that all glyphs have the same weight.
        int Wide(float stroke) => (int)MathF.Ceiling(MathF.Round(stroke / times) * times - 0.5f);
    }

    /// <summary>The same for glyphs whose strokes are too close to be hinted. The rows <paramref name="inLine"/> stay aligned with those of other glyphs.</summary>
    public static bool[,] EnlargeClose(bool[,] pixels, float times, params int[] inLine)
    {
        int height = pixels.GetLength(0), width = pixels.GetLength(1);
        if (times >= 2) return Fill(Around(pixels).ConvertAll(edge => edge.ConvertAll(p => p * times)), 0, 0, (int)(width * times), (int)(height * times), Open);
        var rows = Repeat(height, width, (y, x) => pixels[y, x], times, [0, .. inLine, height]);
        var columns = Repeat(width, height, (x, y) => pixels[y, x], times, [0, width]);
        var large = new bool[rows.Count, columns.Count];
        for (int y = 0; y < rows.Count; y++)
            for (int x = 0; x < columns.Count; x++) large[y, x] = pixels[rows[y], columns[x]];
        return large;
    }

    /// <summary>Returns the source row for each row of the finer grid. Those rows are doubled that keep strokes even and the gaps between them open.</summary>
    static List<int> Repeat(int count, int across, Func<int, int, bool> at, float times, int[] inLine)
    {
        var runs = new Dictionary<(int from, int to, bool ink), int>();
        for (int i = 0; i < across; i++)
            for (int from = 0, to = 1; to <= count; to++)
            {
                if (to < count && at(to, i) == at(from, i)) continue;
                var run = (from, to, at(from, i));
                runs[run] = runs.GetValueOrDefault(run) + 1;
                from = to;
            }
        var rows = new List<int>();
        for (int part = 1; part < inLine.Length; part++)
        {
            int first = inLine[part - 1], end = inLine[part], twice = 0;
            var within = runs.Where(run => run.Key.from >= first && run.Key.to <= end).ToList();
            for (int more = (int)(end * times) - rows.Count - (end - first); more > 0; more--)
                twice |= Enumerable.Range(first, end - first).Select(row => 1 << row).Where(row => (twice & row) == 0).MinBy(row => within.Sum(run => run.Value * Error(run.Key, twice | row)));
            for (int row = first; row < end; row++) rows.AddRange(Enumerable.Repeat(row, 1 + (twice >> row & 1)));
        }
        return rows;

        // Half a pixel goes to the gap, not to the stroke.
        float Error((int from, int to, bool ink) run, int twice)
        {
            int length = run.to - run.from, now = length + BitOperations.PopCount((uint)(twice >> run.from & (1 << length) - 1));
            float wanted = run.ink || run.from == 0 ? MathF.Ceiling(length * times - 0.5f) : MathF.Floor(length * times + 0.5f);
            return (now - wanted) * (now - wanted) * (run.ink ? Heavy : 1f / length);
        }
    }

    /// <summary>Returns the pixels of an outline, the lowest row first. <paramref name="left"/> and <paramref name="bottom"/> are the position of the first pixel, relative to the glyph's origin.</summary>
    public static bool[,] Draw(Outline outline, Vector2 em, out int left, out int bottom, float enough = Filled)
    {
        var edges = outline.edges.ConvertAll(edge => edge.ConvertAll(p => p * em));
        Hint(edges, em.Y, false, Wide);
        Hint(edges, em.X, true, Wide);
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var point in edges.SelectMany(e => e)) (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
        if (edges.Count == 0) min = max = default;
        (left, bottom) = ((int)MathF.Floor(min.X), (int)MathF.Floor(min.Y));
        return Fill(edges, left, bottom, Math.Max((int)MathF.Ceiling(max.X) - left, 0), Math.Max((int)MathF.Ceiling(max.Y) - bottom, 0), enough);

        static int Wide(float stroke) => (int)MathF.Round(stroke * Thinner);
    }

    static bool[,] Fill(List<List<Vector2>> edges, int left, int bottom, int width, int height, float enough = Filled)
    {
        var pixels = new bool[height, width];
        var covered = new int[width];
        var crossings = new List<(float x, int turn)>();
        for (int y = 0; y < height; y++)
        {
            Array.Clear(covered);
            for (int sample = 0; sample < Samples; sample++) Cover(edges, bottom + y + (sample + 0.5f) / Samples, left, covered, crossings);
            for (int x = 0; x < width; x++) pixels[y, x] = covered[x] >= Samples * Samples * enough;
        }
        return pixels;
    }

    /// <summary>Counts the samples of a row that lie inside the outline. Fully optimised from the first call on, because the first glyphs should be fast, too.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Cover(List<List<Vector2>> edges, float y, int left, int[] covered, List<(float x, int turn)> crossings)
    {
        crossings.Clear();
        foreach (var edge in edges)
        {
            var a = edge[^1];
            foreach (var b in CollectionsMarshal.AsSpan(edge))
            {
                if (a.Y <= y != b.Y <= y) crossings.Add((a.X + (b.X - a.X) * (y - a.Y) / (b.Y - a.Y), a.Y < b.Y ? 1 : -1));
                a = b;
            }
        }
        crossings.Sort(static (a, b) => a.x.CompareTo(b.x));
        int winding = 0;
        for (int i = 0; i + 1 < crossings.Count; i++)
        {
            winding += crossings[i].turn;
            if (winding == 0) continue;
            int from = (int)MathF.Ceiling((crossings[i].x - left) * Samples - 0.5f), to = (int)MathF.Ceiling((crossings[i + 1].x - left) * Samples - 0.5f);
            for (int sample = Math.Max(from, 0); sample < to && sample < covered.Length * Samples; sample++) covered[sample / Samples]++;
        }
    }

    /// <summary>Traces the edges of all set pixels from the middle of one side to the next, which cuts the corners. The inside is on the left.</summary>
    static List<List<Vector2>> Around(bool[,] pixels)
    {
        var sides = new Dictionary<(int x, int y), List<(int x, int y)>>();
        for (int y = 0; y < pixels.GetLength(0); y++)
            for (int x = 0; x < pixels.GetLength(1); x++)
            {
                if (!pixels[y, x]) continue;
                if (!At(x, y - 1)) Add((x, y), (x + 1, y));
                if (!At(x + 1, y)) Add((x + 1, y), (x + 1, y + 1));
                if (!At(x, y + 1)) Add((x + 1, y + 1), (x, y + 1));
                if (!At(x - 1, y)) Add((x, y + 1), (x, y));
            }
        var edges = new List<List<Vector2>>();
        while (sides.Count > 0)
        {
            var edge = new List<Vector2>();
            var (from, last) = (sides.First(s => s.Value.Count == 1).Key, (x: 0, y: 0));
            while (sides.TryGetValue(from, out var ways))
            {
                // Pixels that touch only at a corner are connected.
                var to = ways.Count == 1 ? ways[0] : ways.Find(w => (from.x - last.x) * (w.y - from.y) - (from.y - last.y) * (w.x - from.x) < 0);
                ways.Remove(to);
                if (ways.Count == 0) sides.Remove(from);
                edge.Add(new Vector2(from.x + to.x, from.y + to.y) / 2);
                (last, from) = (from, to);
            }
            edges.Add(edge);
        }
        return edges;

        bool At(int x, int y) => y >= 0 && x >= 0 && y < pixels.GetLength(0) && x < pixels.GetLength(1) && pixels[y, x];

        void Add((int, int) from, (int, int) to)
        {
            if (!sides.TryGetValue(from, out var ways)) sides[from] = ways = [];
            ways.Add(to);
        }
    }

    // ---- hinting

    /// <summary>Moves the outline along one axis, so that strokes across it fill whole rows or columns of pixels. Parts side by side move independently.</summary>
    static void Hint(List<List<Vector2>> edges, float em, bool columns, Func<float, int> wide)
    {
        var groups = new List<(float from, float to, List<List<Vector2>> edges)>();
        foreach (var edge in edges)
        {
            var group = (from: edge.Min(Along), to: edge.Max(Along), edges: new List<List<Vector2>> { edge });
            for (int i = groups.Count - 1; i >= 0; i--)
            {
                var other = groups[i];
                float shared = Math.Min(group.to, other.to) - Math.Max(group.from, other.from);
                if (shared < Shared * Math.Min(group.to - group.from, other.to - other.from)) continue;
                group = (Math.Min(group.from, other.from), Math.Max(group.to, other.to), [.. group.edges, .. other.edges]);
                groups.RemoveAt(i);
            }
            groups.Add(group);
        }
        foreach (var group in groups) HintTogether(group.edges, em, columns, wide);

        float Along(Vector2 p) => columns ? p.Y : p.X;
    }

    static void HintTogether(List<List<Vector2>> edges, float em, bool columns, Func<float, int> wide)
    {
        var strokes = Strokes(edges, em, columns);
        if (strokes.Count == 0) return;
        float lowest = edges.Min(e => e.Min(Across)), highest = edges.Max(e => e.Max(Across));
        int width = Math.Max(1, wide(strokes.Sum(s => (s.High - s.Low) * s.Weight) / strokes.Sum(s => s.Weight)));
        while (width > 1 && (strokes.Count - 1) * (width + 1) > strokes[^1].Middle - strokes[0].Middle + 1) width--;
        var places = Places(strokes, width);
        foreach (var edge in edges)
            for (int i = 0; i < edge.Count; i++)
                edge[i] = columns ? edge[i] with { X = Move(edge[i].X) } : edge[i] with { Y = Move(edge[i].Y) };

        float Across(Vector2 p) => columns ? p.X : p.Y;

        float Move(float at)
        {
            int n = strokes.FindIndex(s => at < s.High);
            if (n < 0) return Between(at, strokes[^1].High, highest, places[^1] + width, highest - strokes[^1].High < Beside ? places[^1] + width : Math.Max(MathF.Round(highest), places[^1] + width));
            var stroke = strokes[n];
            if (at >= stroke.Low) return Between(at, stroke.Low, stroke.High, places[n], places[n] + width);
            return n == 0
                ? Between(at, lowest, stroke.Low, stroke.Low - lowest < Beside ? places[0] : Math.Min(MathF.Round(lowest), places[0]), places[0])
                : Between(at, strokes[n - 1].High, stroke.Low, places[n - 1] + width, places[n]);
        }

        static float Between(float at, float from, float to, float first, float last) => to - from < 0.01f ? last : first + (at - from) / (to - from) * (last - first);
    }

    /// <summary>Returns the first pixel of each stroke: close to where it was, but with a pixel between it and the next one.</summary>
    static int[] Places(List<Stroke> strokes, int width)
    {
        var blocks = new List<(float sum, float weight, int count)>();
        var needed = new int[strokes.Count];
        for (int i = 0; i < strokes.Count; i++)
        {
            if (i > 0) needed[i] = needed[i - 1] + width + 1;
            float wish = strokes[i].Middle - width / 2f - needed[i];
            blocks.Add((wish * strokes[i].Weight, strokes[i].Weight, 1));
            // Strokes that are too close to each other move together.
            while (blocks.Count > 1 && blocks[^2].sum / blocks[^2].weight > blocks[^1].sum / blocks[^1].weight)
            {
                var (a, b) = (blocks[^2], blocks[^1]);
                blocks.RemoveAt(blocks.Count - 1);
                blocks[^1] = (a.sum + b.sum, a.weight + b.weight, a.count + b.count);
            }
        }
        var places = new int[strokes.Count];
        int n = 0;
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
            var high = new Side(low.At + Widest * em, 0, 0, false);
            foreach (var side in sides)
                if (side.Forward != low.Forward && side.At > low.At && side.At < high.At && Overlap(side, low) > Shortest * em / 2) high = side;
            if (high.From == high.To) continue;
            float middle = (Math.Max(low.From, high.From) + Math.Min(low.To, high.To)) / 2, between = (low.At + high.At) / 2;
            if (IsInside(edges, columns ? new Vector2(between, middle) : new Vector2(middle, between))) found.Add(new Stroke(low.At, high.At, Overlap(low, high)));
        }
        found.Sort((a, b) => a.Middle.CompareTo(b.Middle));
        var strokes = new List<Stroke>();
        foreach (var stroke in found)
        {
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

    static float Overlap(Side a, Side b) => Math.Min(a.To, b.To) - Math.Max(a.From, b.From);

    /// <summary>Finds the parts of the outline that run along the grid.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static List<Side> Sides(List<List<Vector2>> edges, float em, bool columns)
    {
        var sides = new List<Side>();
        foreach (var edge in edges)
        {
            float from = 0, to = 0, sum = 0, length = 0;
            for (int i = 0; i <= edge.Count; i++)
            {
                Vector2 a = edge[i % edge.Count], b = edge[(i + 1) % edge.Count];
                if (columns) (a, b) = (new Vector2(a.Y, a.X), new Vector2(b.Y, b.X));
                float way = b.X - a.X;
                bool along = i < edge.Count && MathF.Abs(b.Y - a.Y) <= MathF.Abs(way) * Lean && way != 0;
                if (length > 0 && (!along || way > 0 != to > from)) End();
                if (!along) continue;
                if (length == 0) from = a.X;
                to = b.X;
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

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static bool IsInside(List<List<Vector2>> edges, Vector2 point)
    {
        int winding = 0;
        foreach (var edge in edges)
            for (int i = 0; i < edge.Count; i++)
            {
                Vector2 a = edge[i], b = edge[(i + 1) % edge.Count];
                if (a.Y <= point.Y != b.Y <= point.Y && a.X + (b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y) > point.X) winding += a.Y < b.Y ? 1 : -1;
            }
        return winding != 0;
    }
}
