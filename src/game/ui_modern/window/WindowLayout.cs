namespace Clv.UI.Modern;

public enum WindowPlacement { Center, Top, Bottom, Left, Right, TopLeft, TopRight, BottomLeft, BottomRight }

/// <summary>Where a panel goes inside a region, and how large it may be.</summary>
public class WindowLayout
{
    public WindowPlacement placement;
    public Vector2 normalizedOffset, normalizedSize = new(0.5f), normalizedSizeMax = new(1);
    public bool useMargin = true, useContentSize = true, expandAlongEdge;
    public Rect region, panel;
    public Vector2 placementVector, contentSize;
    public bool isCompact;

    public void PopulateFromLayout(WindowLayout other) { }
    public void Recalculate() { }
    public void UpdatePlacementVector() { }
    public Rect GetRegionOrDefault() => region;
    public Rect GetAvailableSpace() => region;
    public Rect GetPanelRect() => panel;
    public Rect GetPanelRect(Vector2 contentSize) => panel;
    public Rect GetPanelRect(Rect region) => panel;
    public Rect GetPanelRect(Rect region, Vector2 contentSize) => panel;
    public Vector2 GetPanelVector() => placementVector + normalizedOffset;
    public bool IsAnchored() => false;
    public bool IsAnchoredToSide() => false;
    public bool IsAnchoredLengthwise() => false;
    public static Rect ReduceByMargin(Rect region, float margin) => region;
}
