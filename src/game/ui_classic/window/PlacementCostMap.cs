namespace Clv;

/// <summary>
/// A coarse grid of what the player can see on the screen: striking scenery, characters and, most of all, the participants of a conversation.
/// Text windows use it to find the position where they cover least.
/// </summary>
public sealed class PlacementCostMap
{
    /// <summary>Approximate number of cells, whatever the shape of the screen.</summary>
    const int CellCount = 64 * 36;
    /// <summary>Cost for each cell of a face that does not belong to a participant.</summary>
    const float FaceCost = 30;
    /// <summary>Cost of covering a whole participant, near or far. It is spread over the cells that the participant fills, within the limits below.</summary>
    const float ParticipantCost = 1000;
    /// <summary>The same for an object or a label that should stay visible.</summary>
    const float ObjectCost = 1000;
    /// <summary>The same for any other character.</summary>
    const float BystanderCost = 250;
    /// <summary>Minimum cost for each cell of a character.</summary>
    const float MinCellCost = 20;
    /// <summary>Maximum cost for each cell of a character.</summary>
    const float MaxCellCost = 400;
    /// <summary>Minimum cost for each cell of an object.</summary>
    const float MinObjectCellCost = 8;
    /// <summary>Maximum cost for each cell of an object.</summary>
    const float MaxObjectCellCost = 60;
    /// <summary>Factor on the cost of a participant's face.</summary>
    const int ParticipantFaceFactor = 3;
    /// <summary>Cost for each cell of vertical distance from the owner.</summary>
    const float DistanceCost = 8;
    /// <summary>Cost for each cell by which the window is too far to one side of its owner.</summary>
    const float SidewaysCost = 8;
    /// <summary>Cost of a position that is not entirely on its side of the owner, above or below, so that the arrow has no room.</summary>
    const float NoArrowCost = 150;
    /// <summary>Upper limit for the total cost of all that is covered apart from characters and objects.</summary>
    const float MaxSceneryCost = 20000;
    /// <summary>Factor on the costs of characters and objects, so that covering them outweighs scenery.</summary>
    const float CharacterWeight = 120;
    /// <summary>Fraction of the earlier cost of characters and objects that remains with each new map.</summary>
    const float MemoryDecay = 0.9f;

    readonly int columns, rows;
    /// <summary>Summed-area tables: each cell holds the sum of all cells below it and to its left.</summary>
    readonly float[,] scenerySums, characterSums;

    readonly Rect? owner;

    /// <summary>Costs of single cells: scenery, and characters with objects. They include what was there earlier in the same view.</summary>
    readonly float[,] sceneryCosts, characterCosts;

    /// <summary>All areas are fractions of the screen. One of the participants may own the window. <paramref name="previous"/> is the last map of the same view, whose costs still count.</summary>
    public PlacementCostMap(Camera camera, IReadOnlyList<Rect> participants, IReadOnlyList<Rect> objects, Rect? owner, PlacementCostMap previous = null)
    {
        this.owner = owner;
        columns = Math.Max((int)MathF.Round(MathF.Sqrt(CellCount * View.aspect)), 1);
        rows = Math.Max(CellCount / columns, 1);
        var cells = new float[columns, rows];
        SaliencyMap.Measure(cells);
        if (previous?.columns != columns || previous.rows != rows) previous = null;
        // Scenery that has disappeared may come back, such as a film that pauses.
        KeepEarlierCosts(cells, previous?.sceneryCosts, 1);
        (sceneryCosts, scenerySums) = (cells, BuildSummedAreaTable(cells));
        cells = new float[columns, rows];
        if (camera != null)
            foreach (var renderer in Cameras.Renderers)
                if (renderer is SkinnedMesh { IsVisible: true } body && camera.WorldToViewport(body.Bounds.Centre).Z > 0)
                    MarkCharacterOrObject(cells, BoundsUtility.WorldBoundsToViewportRect(body.Bounds, camera), BystanderCost);
        foreach (var rect in objects) MarkCharacterOrObject(cells, rect, ObjectCost, MinObjectCellCost, MaxObjectCellCost);
        foreach (var rect in participants) MarkCharacterOrObject(cells, rect, ParticipantCost);
        foreach (var rect in Faces.Visible)
        {
            var viewportRect = Rect.Between(rect.Min * View.frag, rect.Max * View.frag);
            if (participants.Any(p => p.Contains(viewportRect.Centre))) MarkCharacterOrObject(cells, viewportRect, ParticipantCost * ParticipantFaceFactor);
            else Mark(cells, viewportRect, FaceCost);
        }
        // Characters may come back as well: a window that makes way for a character must not be in its way again.
        KeepEarlierCosts(cells, previous?.characterCosts, MemoryDecay);
        (characterCosts, characterSums) = (cells, BuildSummedAreaTable(cells));
    }

    void KeepEarlierCosts(float[,] cells, float[,] previous, float decay)
    {
        if (previous == null) return;
        for (int x = 0; x < columns; x++)
            for (int y = 0; y < rows; y++) cells[x, y] = MathF.Max(cells[x, y], previous[x, y] * decay);
    }

    float[,] BuildSummedAreaTable(float[,] cells)
    {
        var sums = new float[columns + 1, rows + 1];
        for (int x = 0; x < columns; x++)
            for (int y = 0; y < rows; y++) sums[x + 1, y + 1] = cells[x, y] + sums[x, y + 1] + sums[x + 1, y] - sums[x, y];
        return sums;
    }

    void MarkCharacterOrObject(float[,] cells, Rect rect, float totalCost, float minCost = MinCellCost, float maxCost = MaxCellCost)
    {
        var (left, bottom, right, top) = ToCells(rect);
        Mark(cells, rect, Math.Clamp(totalCost / Math.Max((right - left) * (top - bottom), 1), minCost, maxCost));
    }

    void Mark(float[,] cells, Rect rect, float cellCost)
    {
        var (left, bottom, right, top) = ToCells(rect);
        for (int x = left; x < right; x++)
            for (int y = bottom; y < top; y++) cells[x, y] = MathF.Max(cells[x, y], cellCost);
    }

    (int left, int bottom, int right, int top) ToCells(Rect r) =>
        (ToCell(MathF.Floor(r.X * columns), columns), ToCell(MathF.Floor(r.Y * rows), rows), ToCell(MathF.Ceiling(r.Right * columns), columns), ToCell(MathF.Ceiling(r.Top * rows), rows));

    static int ToCell(float position, int count) => float.IsNaN(position) ? 0 : (int)Math.Clamp(position, 0, count);

    /// <summary>Returns the cost of covering an area.</summary>
    public float GetCoveredCost(Rect rect)
    {
        var (left, bottom, right, top) = ToCells(rect);
        if (right <= left || top <= bottom) return 0;
        float sceneryCost = SumArea(scenerySums);
        return sceneryCost * MaxSceneryCost / (sceneryCost + MaxSceneryCost) + SumArea(characterSums) * CharacterWeight;

        float SumArea(float[,] sums) => sums[right, top] - sums[left, top] - sums[right, bottom] + sums[left, bottom];
    }

    /// <summary>Returns the cost of a position: what it covers, and its distance from the owner. Without an owner, the horizontal distance from the middle of the screen counts.</summary>
    public float GetCost(Rect rect, TextWindow.Placement side) =>
        GetCoveredCost(rect) + (owner is { } ownerRect ? GetOwnerCost(rect, side, ownerRect) : MathF.Abs(rect.Centre.X - 0.5f) * columns);

    /// <summary>Returns the best position for a window of this size within the margins, and on which side of its owner that is. <paramref name="extraCost"/> adds costs that the map does not know.</summary>
    public (Rect rect, TextWindow.Placement side, float cost) FindBestPosition(Vector2 size, Vector2 margin, TextWindow.Placement preferredSide, Func<Rect, TextWindow.Placement, float> extraCost)
    {
        var best = (rect: default(Rect), side: preferredSide, cost: float.PositiveInfinity);
        float ownerHeight = owner?.Centre.Y ?? 0.5f;
        var freeSpace = Vector2.One - 2 * margin - size;
        // A window that is too large for the screen is centred.
        var lowerLeft = new Vector2(freeSpace.X < 0 ? 0.5f - size.X / 2 : margin.X, freeSpace.Y < 0 ? 0.5f - size.Y / 2 : margin.Y);
        freeSpace = Vector2.Max(freeSpace, default);
        int stepsAcross = Math.Max((int)(freeSpace.X * columns), 1), stepsUp = Math.Max((int)(freeSpace.Y * rows), 1);
        for (int x = 0; x <= stepsAcross; x++)
            for (int y = 0; y <= stepsUp; y++)
            {
                var corner = lowerLeft + freeSpace * new Vector2((float)x / stepsAcross, (float)y / stepsUp);
                var rect = new Rect(corner.X, corner.Y, size.X, size.Y);
                var side = preferredSide != TextWindow.Placement.Auto ? preferredSide : rect.Centre.Y >= ownerHeight ? TextWindow.Placement.Above : TextWindow.Placement.Below;
                float cost = GetCost(rect, side);
                if (cost < best.cost) cost += extraCost(rect, side);
                if (cost < best.cost) best = (rect, side, cost);
            }
        return best;
    }

    float GetOwnerCost(Rect rect, TextWindow.Placement side, Rect owner)
    {
        float gap = side == TextWindow.Placement.Above ? rect.Y - owner.Top : owner.Y - rect.Top;
        float sidewaysGap = MathF.Max(MathF.Abs(rect.Centre.X - owner.Centre.X) - rect.Width * 0.4f, 0);
        // Keeps the window's centre near that of its owner, so that the arrow is not always at an end.
        float centreDistance = MathF.Abs(rect.Centre.X - owner.Centre.X);
        return (gap < 0 ? NoArrowCost : gap * rows * DistanceCost) + (sidewaysGap * SidewaysCost + centreDistance * 0.5f) * columns;
    }
}
