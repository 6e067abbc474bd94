using Clv.UI;

namespace Clv;

/// <summary>A coarse map of what there is to see in the picture: things count a little, people much, and whoever takes part in a talk most.
/// A window looks there for the place where it covers least.</summary>
public sealed class FreeRoom
{
    const int columns = 64, rows = 36;
    /// <summary>What fills more of the picture is a wall, a floor or the sky: one may write on it.</summary>
    const float background = 0.1f;
    const float thing = 1, lamp = 6, somebody = 12, partner = 40;
    const float lampSize = 0.5f;
    /// <summary>For each cell of way from whom the window points at, and for one that cannot point at him at all.</summary>
    const float away = 2.5f, aside = 5, pointless = 150;

    /// <summary>Each cell has the sum of all that lie below it and to its left.</summary>
    readonly float[,] sums = new float[columns + 1, rows + 1];

    readonly Rect? owner;

    /// <summary>Those who take part are rectangles in shares of the picture; one of them may own the window.</summary>
    public FreeRoom(Camera camera, IReadOnlyList<Rect> partners, Rect? owner)
    {
        this.owner = owner;
        var cells = new float[columns, rows];
        if (camera != null)
            foreach (var renderer in Cameras.Renderers)
                if (IsThing(renderer, camera)) Mark(cells, BoundsUtility.WorldBoundsToViewportRect(renderer.Bounds, camera), renderer is Skin ? somebody : thing);
        if (camera != null)
            foreach (var light in Cameras.Lights)
                if (light.kind != LightKind.Sun && light.intensity > 0 && camera.WorldToViewport(light.node.Position).Z > 0)
                    Mark(cells, BoundsUtility.WorldBoundsToViewportRect(new Bounds(light.node.Position, new Vector3(lampSize)), camera), lamp);
        foreach (var rect in partners) Mark(cells, rect, partner);
        for (int x = 0; x < columns; x++)
            for (int y = 0; y < rows; y++) sums[x + 1, y + 1] = cells[x, y] + sums[x, y + 1] + sums[x + 1, y] - sums[x, y];
    }

    static bool IsThing(Renderer renderer, Camera camera)
    {
        if (!renderer.IsVisible || renderer.neverCulled || renderer.node.layer == ScreenManager.layer || (camera.mask & 1 << renderer.node.layer) == 0) return false;
        var box = renderer.Bounds;
        if (camera.WorldToViewport(box.Center).Z <= 0) return false;
        var seen = BoundsUtility.WorldBoundsToViewportRect(box, camera).Inside(new Rect(0, 0, 1, 1));
        return renderer is Skin || seen.Width * seen.Height < background;
    }

    static void Mark(float[,] cells, Rect rect, float weight)
    {
        var (left, low, right, high) = Cells(rect);
        for (int x = left; x < right; x++)
            for (int y = low; y < high; y++) cells[x, y] = MathF.Max(cells[x, y], weight);
    }

    static (int left, int low, int right, int high) Cells(Rect r) =>
        (Cell(MathF.Floor(r.X * columns), columns), Cell(MathF.Floor(r.Y * rows), rows), Cell(MathF.Ceiling(r.Right * columns), columns), Cell(MathF.Ceiling(r.Top * rows), rows));

    static int Cell(float at, int count) => float.IsNaN(at) ? 0 : (int)Math.Clamp(at, 0, count);

    /// <summary>How much something there would cover.</summary>
    public float Covered(Rect rect)
    {
        var (left, low, right, high) = Cells(rect);
        return right <= left || high <= low ? 0 : sums[right, high] - sums[left, high] - sums[right, low] + sums[left, low];
    }

    /// <summary>What a place costs: all that it covers, and the way from its owner. Without one, it keeps to the middle.</summary>
    public float Cost(Rect place, TextWindow.Placement side) =>
        Covered(place) + (owner is { } whom ? Distance(place, side, whom) : MathF.Abs(place.Center.X - 0.5f) * columns);

    /// <summary>The best place for a window of that size, within the margins, and on which side of its owner it is.</summary>
    public (Rect place, TextWindow.Placement side, float cost) Find(Vector2 size, Vector2 margin, TextWindow.Placement wanted)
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
                if (cost < best.cost) best = (place, side, cost);
            }
        return best;
    }

    static float Distance(Rect place, TextWindow.Placement side, Rect owner)
    {
        float gap = side == TextWindow.Placement.Above ? place.Y - owner.Top : owner.Y - place.Top;
        float beside = MathF.Max(MathF.Abs(place.Center.X - owner.Center.X) - place.Width * 0.4f, 0);
        // A little towards the middle, so that the triangle is not always at an end.
        float off = MathF.Abs(place.Center.X - owner.Center.X);
        return (gap < 0 ? pointless : gap * rows * away) + (beside * aside + off * 0.5f) * columns;
    }
}
