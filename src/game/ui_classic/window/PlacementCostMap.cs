namespace Clv;

/// <summary>
/// A coarse grid of what the player can see on the screen: striking scenery, characters and, most of all, the participants of a conversation.
/// Text windows use it to find the position where they cover least.
/// </summary>
public sealed class PlacementCostMap
{
    /// <summary>Number of cells, the same for each shape of the screen.</summary>
    const int count = 64 * 36;
    /// <summary>Cost for each cell of a face that does not belong to a participant.</summary>
    const float face = 30;
    /// <summary>Cost of covering a whole participant, near or far. It is spread over the cells that the participant fills, within the limits below.</summary>
    const float partner = 1000;
    /// <summary>The same for an object that the conversation refers to.</summary>
    const float thing = 1000;
    /// <summary>The same for any other character.</summary>
    const float somebody = 250;
    /// <summary>Minimum cost for each cell of a character.</summary>
    const float least = 20;
    /// <summary>Maximum cost for each cell of a character.</summary>
    const float most = 400;
    /// <summary>Minimum cost for each cell of an object.</summary>
    const float leastOfThing = 8;
    /// <summary>Maximum cost for each cell of an object.</summary>
    const float mostOfThing = 60;
    /// <summary>Factor on the cost of a participant's face.</summary>
    const int dear = 3;
    /// <summary>Cost for each cell of vertical distance from the owner.</summary>
    const float away = 8;
    /// <summary>Cost for each cell by which the window is too far to one side of its owner.</summary>
    const float aside = 8;
    /// <summary>Cost of a position that is neither above nor below the owner, so that the arrow has no room.</summary>
    const float pointless = 150;
    /// <summary>Upper limit for the total cost of all that is covered apart from characters and objects.</summary>
    const float scenery = 20000;
    /// <summary>Factor on the costs of characters and objects, so that covering them outweighs scenery.</summary>
    const float dearer = 120;
    /// <summary>Fraction of a character's earlier cost that remains with each new map.</summary>
    const float fading = 0.9f;

    readonly int columns, rows;
    /// <summary>Summed-area tables: each cell holds the sum of all cells below it and to its left.</summary>
    readonly float[,] sights, people;

    readonly Rect? owner;

    /// <summary>Costs of single cells: scenery, and characters with objects. They include what was there earlier in the same view.</summary>
    readonly float[,] seen, walked;

    /// <summary>The participants and the objects of the conversation are areas in fractions of the screen. One participant may own the window. The map of the same view <paramref name="before"/> still counts.</summary>
    public PlacementCostMap(Camera camera, IReadOnlyList<Rect> partners, IReadOnlyList<Rect> things, Rect? owner, PlacementCostMap before = null)
    {
        this.owner = owner;
        columns = Math.Max((int)MathF.Round(MathF.Sqrt(count * View.aspect)), 1);
        rows = Math.Max(count / columns, 1);
        var cells = new float[columns, rows];
        SaliencyMap.Look(cells);
        if (before?.columns != columns || before.rows != rows) before = null;
        // Scenery that has disappeared may come back, such as a film that pauses.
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
        // Characters may come back as well: a window that makes way for one must not be in its way again.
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

    /// <summary>Returns the cost of covering an area.</summary>
    public float Covered(Rect rect)
    {
        var (left, low, right, high) = Cells(rect);
        if (right <= left || high <= low) return 0;
        float much = Within(sights);
        return much * scenery / (much + scenery) + Within(people) * dearer;

        float Within(float[,] sums) => sums[right, high] - sums[left, high] - sums[right, low] + sums[left, low];
    }

    /// <summary>Returns the cost of a position: what it covers, and its distance from the owner. Without an owner, the distance from the middle of the screen counts.</summary>
    public float Cost(Rect place, TextWindow.Placement side) =>
        Covered(place) + (owner is { } whom ? Distance(place, side, whom) : MathF.Abs(place.Center.X - 0.5f) * columns);

    /// <summary>Returns the best position for a window of this size within the margins, and on which side of its owner that is. <paramref name="more"/> adds costs that the map does not know.</summary>
    public (Rect place, TextWindow.Placement side, float cost) Find(Vector2 size, Vector2 margin, TextWindow.Placement wanted, Func<Rect, TextWindow.Placement, float> more)
    {
        var best = (place: default(Rect), side: wanted, cost: float.PositiveInfinity);
        float middle = owner?.Center.Y ?? 0.5f;
        var room = Vector2.One - 2 * margin - size;
        // A window that is too large for the screen is centred.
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
        // Keeps the window's centre near that of its owner, so that the arrow is not always at an end.
        float off = MathF.Abs(place.Center.X - owner.Center.X);
        return (gap < 0 ? pointless : gap * rows * away) + (beside * aside + off * 0.5f) * columns;
    }
}
