namespace Clv.UI.Modern;

public enum WindowPlacement { Center, Top, Bottom, Left, Right, TopLeft, TopRight, BottomLeft, BottomRight }

/// <summary>Position of a panel within a region, and limits of its size.</summary>
public class WindowLayout
{
    static readonly Vector2[] placementVectors = [new(0, 0), new(0, 1), new(0, -1), new(-1, 0), new(1, 0), new(-1, 1), new(1, 1), new(-1, -1), new(1, -1)];

    public WindowPlacement placement;
    /// <summary>Added to the placement, in halves of the available space.</summary>
    public Vector2 normalizedOffset;
    /// <summary>Size as a fraction of the available space. Content with a size of its own can change it.</summary>
    public Vector2 normalizedSize = new(0.5f);
    /// <summary>Maximum size as a fraction of the available space.</summary>
    public Vector2 normalizedSizeMax = new(1);
    /// <summary>Whether the panel keeps its distance from the edges of the screen.</summary>
    public bool useMargin = true;
    public bool useContentSize = true;
    /// <summary>Whether the panel extends along the whole edge that it touches.</summary>
    public bool expandAlongEdge;
    public Rect region, panel;
    public Vector2 contentSize;
    public bool isCompact;

    public Vector2 placementVector => placementVectors[(int)placement];
    public Vector2 GetPanelVector() => placementVector + normalizedOffset;

    /// <summary>Whether the panel is attached to an edge of the screen.</summary>
    public bool IsAnchored() => isCompact && expandAlongEdge && !useMargin && placement != WindowPlacement.Center;
    public bool IsAnchoredToSide() => IsAnchored() && placementVector.X != 0;
    public bool IsAnchoredLengthwise() => IsAnchored() && placementVector.Y != 0;

    public void PopulateFromLayout(WindowLayout other)
    {
        placement = other.placement;
        normalizedOffset = other.normalizedOffset;
        normalizedSize = other.normalizedSize;
        normalizedSizeMax = other.normalizedSizeMax;
        useMargin = other.useMargin;
        useContentSize = other.useContentSize;
        expandAlongEdge = other.expandAlongEdge;
    }

    public void Recalculate() => panel = GetPanelRect(GetRegionOrDefault(), true, contentSize);

    public Rect GetRegionOrDefault()
    {
        if (region.Width == 0 || region.Height == 0) region = new Rect(0, 0, UIUtility.GetCanvasSize().X, UIUtility.GetCanvasSize().Y);
        return region;
    }

    public Rect GetAvailableSpace() => useMargin ? ReduceByMargin(region, 0) : region;

    /// <summary>Returns the region without margin and unsafe area. A margin of 0 stands for the default.</summary>
    public static Rect ReduceByMargin(Rect region, float margin)
    {
        if (margin == 0) margin = UISettings.windowMarginNormalized * region.Height;
        var safeMargin = UIUtility.GetSafeAreaAsMargin();
        float x = Maths.Max(margin, safeMargin.X, safeMargin.Z), y = Maths.Max(margin, safeMargin.Y, safeMargin.W);
        return new Rect(region.X + x, region.Y + y, region.Width - 2 * x, region.Height - 2 * y);
    }

    public Rect GetPanelRect() => GetPanelRect(GetRegionOrDefault(), false, default);
    public Rect GetPanelRect(Vector2 contentSize) => GetPanelRect(GetRegionOrDefault(), true, contentSize);
    public Rect GetPanelRect(Rect region) => GetPanelRect(region, false, default);
    public Rect GetPanelRect(Rect region, Vector2 contentSize) => GetPanelRect(region, true, contentSize);

    public Rect GetPanelRect(Rect region, bool withContent, Vector2 contentSize)
    {
        var space = GetAvailableSpace();
        var vector = placementVector;
        var size = withContent ? contentSize : Vector2.Min(normalizedSize, normalizedSizeMax) * space.Size;
        if (expandAlongEdge && placement != WindowPlacement.Center) size += (Vector2.One - Vector2.Abs(vector)) * region.Size;
        size = Vector2.Min(size, space.Size * normalizedSizeMax);
        var fraction = Vector2.Clamp((vector + Vector2.One + normalizedOffset) / 2, Vector2.Zero, Vector2.One);
        // Keep the panel within the available space.
        var centre = Vector2.Max(Vector2.Min(space.Min + space.Size * fraction, space.Max - size / 2), space.Min + size / 2);
        return Rect.Between(centre - size / 2, centre + size / 2);
    }
}
