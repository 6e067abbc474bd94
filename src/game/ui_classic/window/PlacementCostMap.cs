namespace Clv;

/// <summary>A coarse map of what there is to see in the picture: what stands out counts, people more, and whoever takes part in a talk most.
/// A window looks there for the place where it covers least.</summary>
public sealed class PlacementCostMap
{
    /// <summary>Cells of the map, as many in a narrow picture as in a wide one.</summary>
    const int count = 64 * 36;
    const float face = 30;
    /// <summary>Who is hidden as a whole counts so much, from near or from afar, and his face counts more; within so much for each cell.</summary>
    const float partner = 1000, thing = 1000, somebody = 250, least = 20, most = 400, leastOfThing = 8, mostOfThing = 60;
    const int dear = 3;
    /// <summary>For each cell of way from whom the window points at, and for one that cannot point at him at all.</summary>
    const float away = 8, aside = 8, pointless = 150;
    /// <summary>However much there is to see, all of it counts less than this; people and things that one talks about count so many times what is said above.</summary>
    const float scenery = 20000, dearer = 120;
    /// <summary>What is left of where somebody was, each time that it looks again.</summary>
    const float fading = 0.9f;

    readonly int columns, rows;
    /// <summary>What there is to see, and who. Each cell has the sum of all that lie below it and to its left.</summary>
    readonly float[,] sights, people;

    readonly Rect? owner;

    /// <summary>What the picture shows or has shown, and where people are or have been.</summary>
    readonly float[,] seen, walked;

    /// <summary>Those who take part, and the things of which they talk, are rectangles in shares of the picture; one of them may own the window. What was seen in the same view before counts as well.</summary>
    public PlacementCostMap(Camera camera, IReadOnlyList<Rect> partners, IReadOnlyList<Rect> things, Rect? owner, PlacementCostMap before = null)
    {
        this.owner = owner;
        columns = Math.Max((int)MathF.Round(MathF.Sqrt(count * View.aspect)), 1);
        rows = Math.Max(count / columns, 1);
        var cells = new float[columns, rows];
        SaliencyMap.Look(cells);
        if (before?.columns != columns || before.rows != rows) before = null;
        // A film that pauses comes back.
        Remember(cells, before?.seen, 1);
        (seen, sights) = (cells, Sums(cells));
        cells = new float[columns, rows];
        if (camera != null)
            foreach (var renderer in Cameras.Renderers)
                if (renderer is SkinnedMesh { IsVisible: true } body && camera.WorldToViewport(body.Bounds.Center).Z > 0)
                    MarkWhole(cells, BoundsUtility.WorldBoundsToViewportRect(body.Bounds, camera), somebody);
        foreach (var rect in things) MarkWhole(cells, rect, thing, leastOfThing, mostOfThing);
        foreach (var rect in partners) MarkWhole(cells, rect, partner);
        foreach (var rect in Faces.Visible)
        {
            var seen = Rect.Between(rect.Min * View.frag, rect.Max * View.frag);
            if (partners.Any(p => p.Contains(seen.Center))) MarkWhole(cells, seen, partner * dear);
            else Mark(cells, seen, face);
        }
        // Who moves comes back, too: a window that makes way for him shall not be in his way again.
        Remember(cells, before?.walked, fading);
        (walked, people) = (cells, Sums(cells));
    }

    void Remember(float[,] cells, float[,] before, float share)
    {
        if (before == null) return;
        for (int x = 0; x < columns; x++)
            for (int y = 0; y < rows; y++) cells[x, y] = MathF.Max(cells[x, y], before[x, y] * share);
    }

    float[,] Sums(float[,] cells)
    {
        var sums = new float[columns + 1, rows + 1];
        for (int x = 0; x < columns; x++)
            for (int y = 0; y < rows; y++) sums[x + 1, y + 1] = cells[x, y] + sums[x, y + 1] + sums[x + 1, y] - sums[x, y];
        return sums;
    }

    void MarkWhole(float[,] cells, Rect rect, float weight, float least = least, float most = most)
    {
        var (left, low, right, high) = Cells(rect);
        Mark(cells, rect, Math.Clamp(weight / Math.Max((right - left) * (high - low), 1), least, most));
    }

    void Mark(float[,] cells, Rect rect, float weight)
    {
        var (left, low, right, high) = Cells(rect);
        for (int x = left; x < right; x++)
            for (int y = low; y < high; y++) cells[x, y] = MathF.Max(cells[x, y], weight);
    }

    (int left, int low, int right, int high) Cells(Rect r) =>
        (Cell(MathF.Floor(r.X * columns), columns), Cell(MathF.Floor(r.Y * rows), rows), Cell(MathF.Ceiling(r.Right * columns), columns), Cell(MathF.Ceiling(r.Top * rows), rows));

    static int Cell(float at, int count) => float.IsNaN(at) ? 0 : (int)Math.Clamp(at, 0, count);

    /// <summary>How much something there would cover.</summary>
    public float Covered(Rect rect)
    {
        var (left, low, right, high) = Cells(rect);
        if (right <= left || high <= low) return 0;
        float much = Within(sights);
        return much * scenery / (much + scenery) + Within(people) * dearer;

        float Within(float[,] sums) => sums[right, high] - sums[left, high] - sums[right, low] + sums[left, low];
    }

    /// <summary>What a place costs: all that it covers, and the way from its owner. Without one, it keeps to the middle.</summary>
    public float Cost(Rect place, TextWindow.Placement side) =>
        Covered(place) + (owner is { } whom ? Distance(place, side, whom) : MathF.Abs(place.Center.X - 0.5f) * columns);

    /// <summary>The best place for a window of that size, within the margins, and on which side of its owner it is. There may be more that speaks against a place.</summary>
    public (Rect place, TextWindow.Placement side, float cost) Find(Vector2 size, Vector2 margin, TextWindow.Placement wanted, Func<Rect, TextWindow.Placement, float> more)
    {
        var best = (place: default(Rect), side: wanted, cost: float.PositiveInfinity);
        float middle = owner?.Center.Y ?? 0.5f;
        var room = Vector2.One - 2 * margin - size;
        // What is too large for the picture stands in its middle.
        var low = new Vector2(room.X < 0 ? 0.5f - size.X / 2 : margin.X, room.Y < 0 ? 0.5f - size.Y / 2 : margin.Y);
        room = Vector2.Max(room, default);
        int across = Math.Max((int)(room.X * columns), 1), up = Math.Max((int)(room.Y * rows), 1);
        for (int x = 0; x <= across; x++)
            for (int y = 0; y <= up; y++)
            {
                var at = low + room * new Vector2((float)x / across, (float)y / up);
                var place = new Rect(at.X, at.Y, size.X, size.Y);
                var side = wanted != TextWindow.Placement.Auto ? wanted : place.Center.Y >= middle ? TextWindow.Placement.Above : TextWindow.Placement.Below;
                float cost = Cost(place, side);
                if (cost < best.cost) cost += more(place, side);
                if (cost < best.cost) best = (place, side, cost);
            }
        return best;
    }

    float Distance(Rect place, TextWindow.Placement side, Rect owner)
    {
        float gap = side == TextWindow.Placement.Above ? place.Y - owner.Top : owner.Y - place.Top;
        float beside = MathF.Max(MathF.Abs(place.Center.X - owner.Center.X) - place.Width * 0.4f, 0);
        // A little towards the middle, so that the triangle is not always at an end.
        float off = MathF.Abs(place.Center.X - owner.Center.X);
        return (gap < 0 ? pointless : gap * rows * away) + (beside * aside + off * 0.5f) * columns;
    }
}
