using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Rasterises the outline of a glyph with hinting: strokes along the grid become whole pixels and stay separate, and the rest of the outline follows them.</summary>
static class GlyphRasteriser
{
    /// <summary>Edges shorter than this are not part of a stroke, as a fraction of the em.</summary>
    const float MinStrokeLength = 0.1f;
    /// <summary>Anything wider is an area, not a stroke, as a fraction of the em.</summary>
    const float MaxStrokeWidth = 0.17f;
    /// <summary>Largest slope of an edge that still counts as running along the grid.</summary>
    const float MaxSlope = 0.12f;
    /// <summary>Strokes whose centres are closer than this are treated as one, in pixels.</summary>
    const float MergeDistance = 0.4f;
    /// <summary>What extends less than this beyond the outermost stroke is aligned with it, in pixels.</summary>
    const float MaxOverhang = 0.9f;
    /// <summary>Parts of a glyph that overlap by this fraction of the narrower one are hinted together.</summary>
    const float MinOverlap = 0.35f;
    /// <summary>Factor on the width of strokes, because light on dark looks wider than it is.</summary>
    const float StrokeWidthFactor = 0.85f;
    /// <summary>Number of samples along each side of a pixel.</summary>
    const int Samples = 4;
    /// <summary>A pixel is set if at least this fraction of it is covered.</summary>
    const float MinCoverage = 0.5f;
    /// <summary>Minimum coverage for glyphs whose small gaps have to stay open.</summary>
    const float OpenCoverage = 0.55f;
    /// <summary>Weight of errors in the width of strokes. Those in the width of gaps weigh 1 divided by that width.</summary>
    const float StrokeErrorWeight = 3;
    /// <summary>Minimum coverage for glyphs whose strokes may be thinner than a pixel, and must not break.</summary>
    public const float ThinCoverage = 0.2f;

    readonly record struct Side(float Position, float From, float To, bool IsForward);
    record struct Stroke(float Low, float High, float Weight)
    {
        public readonly float Middle => (Low + High) / 2;
    }

    /// <summary>Draws a pixel glyph on a finer grid, with slopes instead of steps, and strokes of an even width.</summary>
    public static bool[,] Enlarge(bool[,] pixels, float scale)
    {
        int height = (int)MathF.Round(pixels.GetLength(0) * scale), width = (int)MathF.Round(pixels.GetLength(1) * scale);
        var edges = TraceEdges(pixels).ConvertAll(edge => edge.ConvertAll(p => p * scale));
        Hint(edges, height, false, GetStrokeWidth);
        Hint(edges, height, true, GetStrokeWidth);
        return Fill(edges, 0, 0, width, height);

        // Rounded to whole pixels of the small glyph first. Halves are rounded down, so that all glyphs have the same weight.
        int GetStrokeWidth(float stroke) => (int)MathF.Ceiling(MathF.Round(stroke / scale) * scale - 0.5f);
    }

    /// <summary>Enlarges a pixel glyph whose strokes are too close to be hinted. The rows <paramref name="alignedRows"/> stay aligned with those of other glyphs.</summary>
    public static bool[,] EnlargeClose(bool[,] pixels, float scale, params int[] alignedRows)
    {
        int height = pixels.GetLength(0), width = pixels.GetLength(1);
        if (scale >= 2) return Fill(TraceEdges(pixels).ConvertAll(edge => edge.ConvertAll(p => p * scale)), 0, 0, (int)(width * scale), (int)(height * scale), OpenCoverage);
        var rows = FindSourceRows(height, width, (y, x) => pixels[y, x], scale, [0, .. alignedRows, height]);
        var columns = FindSourceRows(width, height, (x, y) => pixels[y, x], scale, [0, width]);
        var large = new bool[rows.Count, columns.Count];
        for (int y = 0; y < rows.Count; y++)
            for (int x = 0; x < columns.Count; x++) large[y, x] = pixels[rows[y], columns[x]];
        return large;
    }

    /// <summary>Returns the source row for each row of the finer grid, or the same for columns. Those are doubled that keep strokes even and the gaps between them open.</summary>
    static List<int> FindSourceRows(int count, int across, Func<int, int, bool> isSet, float scale, int[] alignedRows)
    {
        var runs = new Dictionary<(int from, int to, bool isInk), int>();
        for (int i = 0; i < across; i++)
            for (int from = 0, to = 1; to <= count; to++)
            {
                if (to < count && isSet(to, i) == isSet(from, i)) continue;
                var run = (from, to, isSet(from, i));
                runs[run] = runs.GetValueOrDefault(run) + 1;
                from = to;
            }
        var rows = new List<int>();
        for (int section = 1; section < alignedRows.Length; section++)
        {
            int first = alignedRows[section - 1], end = alignedRows[section], doubledRows = 0;
            var within = runs.Where(run => run.Key.from >= first && run.Key.to <= end).ToList();
            for (int remaining = (int)(end * scale) - rows.Count - (end - first); remaining > 0; remaining--)
                doubledRows |= Enumerable.Range(first, end - first).Select(row => 1 << row).Where(row => (doubledRows & row) == 0).MinBy(row => within.Sum(run => run.Value * GetError(run.Key, doubledRows | row)));
            for (int row = first; row < end; row++) rows.AddRange(Enumerable.Repeat(row, 1 + (doubledRows >> row & 1)));
        }
        return rows;

        // Half a pixel goes to the gap, not to the stroke.
        float GetError((int from, int to, bool isInk) run, int doubledRows)
        {
            int length = run.to - run.from, newLength = length + BitOperations.PopCount((uint)(doubledRows >> run.from & (1 << length) - 1));
            float idealLength = run.isInk || run.from == 0 ? MathF.Ceiling(length * scale - 0.5f) : MathF.Floor(length * scale + 0.5f);
            return (newLength - idealLength) * (newLength - idealLength) * (run.isInk ? StrokeErrorWeight : 1f / length);
        }
    }

    /// <summary>Returns the pixels of an outline, the lowest row first. <paramref name="left"/> and <paramref name="bottom"/> are the position of the first pixel, relative to the glyph's origin.</summary>
    public static bool[,] Draw(Outline outline, Vector2 em, out int left, out int bottom, float coverage = MinCoverage)
    {
        var edges = outline.Edges.ConvertAll(edge => edge.ConvertAll(p => p * em));
        Hint(edges, em.Y, false, GetStrokeWidth);
        Hint(edges, em.X, true, GetStrokeWidth);
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var point in edges.SelectMany(e => e)) (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
        if (edges.Count == 0) min = max = default;
        (left, bottom) = ((int)MathF.Floor(min.X), (int)MathF.Floor(min.Y));
        return Fill(edges, left, bottom, Math.Max((int)MathF.Ceiling(max.X) - left, 0), Math.Max((int)MathF.Ceiling(max.Y) - bottom, 0), coverage);

        static int GetStrokeWidth(float stroke) => (int)MathF.Round(stroke * StrokeWidthFactor);
    }

    static bool[,] Fill(List<List<Vector2>> edges, int left, int bottom, int width, int height, float coverage = MinCoverage)
    {
        var pixels = new bool[height, width];
        var covered = new int[width];
        var crossings = new List<(float x, int turn)>();
        for (int y = 0; y < height; y++)
        {
            Array.Clear(covered);
            for (int sample = 0; sample < Samples; sample++) CountSamples(edges, bottom + y + (sample + 0.5f) / Samples, left, covered, crossings);
            for (int x = 0; x < width; x++) pixels[y, x] = covered[x] >= Samples * Samples * coverage;
        }
        return pixels;
    }

    /// <summary>Counts the samples of a row that lie inside the outline. Fully optimised from the first call on, because the first glyphs should be fast, too.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void CountSamples(List<List<Vector2>> edges, float y, int left, int[] covered, List<(float x, int turn)> crossings)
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
    static List<List<Vector2>> TraceEdges(bool[,] pixels)
    {
        var sides = new Dictionary<(int x, int y), List<(int x, int y)>>();
        for (int y = 0; y < pixels.GetLength(0); y++)
            for (int x = 0; x < pixels.GetLength(1); x++)
            {
                if (!pixels[y, x]) continue;
                if (!IsSet(x, y - 1)) Add((x, y), (x + 1, y));
                if (!IsSet(x + 1, y)) Add((x + 1, y), (x + 1, y + 1));
                if (!IsSet(x, y + 1)) Add((x + 1, y + 1), (x, y + 1));
                if (!IsSet(x - 1, y)) Add((x, y + 1), (x, y));
            }
        var edges = new List<List<Vector2>>();
        while (sides.Count > 0)
        {
            var edge = new List<Vector2>();
            var (from, last) = (sides.First(s => s.Value.Count == 1).Key, (x: 0, y: 0));
            while (sides.TryGetValue(from, out var nextCorners))
            {
                // Pixels that touch only at a corner are connected.
                var to = nextCorners.Count == 1 ? nextCorners[0] : nextCorners.Find(w => (from.x - last.x) * (w.y - from.y) - (from.y - last.y) * (w.x - from.x) < 0);
                nextCorners.Remove(to);
                if (nextCorners.Count == 0) sides.Remove(from);
                edge.Add(new Vector2(from.x + to.x, from.y + to.y) / 2);
                (last, from) = (from, to);
            }
            edges.Add(edge);
        }
        return edges;

        bool IsSet(int x, int y) => y >= 0 && x >= 0 && y < pixels.GetLength(0) && x < pixels.GetLength(1) && pixels[y, x];

        void Add((int, int) from, (int, int) to)
        {
            if (!sides.TryGetValue(from, out var nextCorners)) sides[from] = nextCorners = [];
            nextCorners.Add(to);
        }
    }

    // ---- hinting

    /// <summary>Moves the outline along one axis, so that strokes across it fill whole rows or columns of pixels. Parts side by side move independently.</summary>
    static void Hint(List<List<Vector2>> edges, float em, bool columns, Func<float, int> getStrokeWidth)
    {
        var groups = new List<(float from, float to, List<List<Vector2>> edges)>();
        foreach (var edge in edges)
        {
            var group = (from: edge.Min(GetAlong), to: edge.Max(GetAlong), edges: new List<List<Vector2>> { edge });
            for (int i = groups.Count - 1; i >= 0; i--)
            {
                var other = groups[i];
                float shared = Math.Min(group.to, other.to) - Math.Max(group.from, other.from);
                if (shared < MinOverlap * Math.Min(group.to - group.from, other.to - other.from)) continue;
                group = (Math.Min(group.from, other.from), Math.Max(group.to, other.to), [.. group.edges, .. other.edges]);
                groups.RemoveAt(i);
            }
            groups.Add(group);
        }
        foreach (var group in groups) HintGroup(group.edges, em, columns, getStrokeWidth);

        float GetAlong(Vector2 p) => columns ? p.Y : p.X;
    }

    static void HintGroup(List<List<Vector2>> edges, float em, bool columns, Func<float, int> getStrokeWidth)
    {
        var strokes = FindStrokes(edges, em, columns);
        if (strokes.Count == 0) return;
        float lowest = edges.Min(e => e.Min(GetAcross)), highest = edges.Max(e => e.Max(GetAcross));
        int width = Math.Max(1, getStrokeWidth(strokes.Sum(s => (s.High - s.Low) * s.Weight) / strokes.Sum(s => s.Weight)));
        while (width > 1 && (strokes.Count - 1) * (width + 1) > strokes[^1].Middle - strokes[0].Middle + 1) width--;
        var positions = PlaceStrokes(strokes, width);
        foreach (var edge in edges)
            for (int i = 0; i < edge.Count; i++)
                edge[i] = columns ? edge[i] with { X = Move(edge[i].X) } : edge[i] with { Y = Move(edge[i].Y) };

        float GetAcross(Vector2 p) => columns ? p.X : p.Y;

        float Move(float position)
        {
            int n = strokes.FindIndex(s => position < s.High);
            if (n < 0) return Remap(position, strokes[^1].High, highest, positions[^1] + width, highest - strokes[^1].High < MaxOverhang ? positions[^1] + width : Math.Max(MathF.Round(highest), positions[^1] + width));
            var stroke = strokes[n];
            if (position >= stroke.Low) return Remap(position, stroke.Low, stroke.High, positions[n], positions[n] + width);
            return n == 0
                ? Remap(position, lowest, stroke.Low, stroke.Low - lowest < MaxOverhang ? positions[0] : Math.Min(MathF.Round(lowest), positions[0]), positions[0])
                : Remap(position, strokes[n - 1].High, stroke.Low, positions[n - 1] + width, positions[n]);
        }

        static float Remap(float position, float from, float to, float first, float last) => to - from < 0.01f ? last : first + (position - from) / (to - from) * (last - first);
    }

    /// <summary>Returns the first pixel of each stroke: close to where it was, but with at least one pixel between it and the next one.</summary>
    static int[] PlaceStrokes(List<Stroke> strokes, int width)
    {
        var blocks = new List<(float sum, float weight, int count)>();
        var offsets = new int[strokes.Count];
        for (int i = 0; i < strokes.Count; i++)
        {
            if (i > 0) offsets[i] = offsets[i - 1] + width + 1;
            float target = strokes[i].Middle - width / 2f - offsets[i];
            blocks.Add((target * strokes[i].Weight, strokes[i].Weight, 1));
            // Strokes that are too close to each other move together.
            while (blocks.Count > 1 && blocks[^2].sum / blocks[^2].weight > blocks[^1].sum / blocks[^1].weight)
            {
                var (a, b) = (blocks[^2], blocks[^1]);
                blocks.RemoveAt(blocks.Count - 1);
                blocks[^1] = (a.sum + b.sum, a.weight + b.weight, a.count + b.count);
            }
        }
        var positions = new int[strokes.Count];
        int n = 0;
        foreach (var (sum, weight, count) in blocks)
            for (int i = 0; i < count; i++, n++) positions[n] = (int)MathF.Round(sum / weight) + offsets[n];
        return positions;
    }

    static List<Stroke> FindStrokes(List<List<Vector2>> edges, float em, bool columns)
    {
        var sides = FindSides(edges, em, columns);
        var found = new List<Stroke>();
        foreach (var low in sides)
        {
            var high = new Side(low.Position + MaxStrokeWidth * em, 0, 0, false);
            foreach (var side in sides)
                if (side.IsForward != low.IsForward && side.Position > low.Position && side.Position < high.Position && GetOverlap(side, low) > MinStrokeLength * em / 2) high = side;
            if (high.From == high.To) continue;
            float middle = (Math.Max(low.From, high.From) + Math.Min(low.To, high.To)) / 2, between = (low.Position + high.Position) / 2;
            if (IsInside(edges, columns ? new Vector2(between, middle) : new Vector2(middle, between))) found.Add(new Stroke(low.Position, high.Position, GetOverlap(low, high)));
        }
        found.Sort((a, b) => a.Middle.CompareTo(b.Middle));
        var strokes = new List<Stroke>();
        foreach (var stroke in found)
        {
            if (strokes.Count > 0 && (stroke.Middle - strokes[^1].Middle < MergeDistance || stroke.Low <= strokes[^1].High))
            {
                var last = strokes[^1];
                float weight = last.Weight + stroke.Weight;
                strokes[^1] = new Stroke((last.Low * last.Weight + stroke.Low * stroke.Weight) / weight, (last.High * last.Weight + stroke.High * stroke.Weight) / weight, weight);
            }
            else strokes.Add(stroke);
        }
        return strokes;
    }

    static float GetOverlap(Side a, Side b) => Math.Min(a.To, b.To) - Math.Max(a.From, b.From);

    /// <summary>Finds the parts of the outline that run along the grid.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static List<Side> FindSides(List<List<Vector2>> edges, float em, bool columns)
    {
        var sides = new List<Side>();
        foreach (var edge in edges)
        {
            float from = 0, to = 0, sum = 0, length = 0;
            for (int i = 0; i <= edge.Count; i++)
            {
                Vector2 a = edge[i % edge.Count], b = edge[(i + 1) % edge.Count];
                if (columns) (a, b) = (new Vector2(a.Y, a.X), new Vector2(b.Y, b.X));
                float run = b.X - a.X;
                bool isAlongGrid = i < edge.Count && MathF.Abs(b.Y - a.Y) <= MathF.Abs(run) * MaxSlope && run != 0;
                if (length > 0 && (!isAlongGrid || run > 0 != to > from)) End();
                if (!isAlongGrid) continue;
                if (length == 0) from = a.X;
                to = b.X;
                sum += (a.Y + b.Y) / 2 * MathF.Abs(run);
                length += MathF.Abs(run);
            }

            void End()
            {
                if (length >= MinStrokeLength * em) sides.Add(new Side(sum / length, Math.Min(from, to), Math.Max(from, to), to > from));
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
