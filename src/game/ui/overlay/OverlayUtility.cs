namespace Clv.UI;

/// <summary>Geometry of the overlay. In its coordinates the centre is 0, the upper edge 1, and the right edge the aspect ratio.</summary>
public static class OverlayUtility
{
    public static float GetMargin() => UISettings.overlayMargin * Modern.ModernSettings.physicalScale;
    public static float GetMarginNormalized() => UISettings.overlayMarginNormalized * Modern.ModernSettings.physicalScale;
    public static Vector2 ToViewportPoint(Vector2 p) => new(p.X / Aspect * 0.5f + 0.5f, p.Y * 0.5f + 0.5f);
    public static Vector2 ToNormalizedPoint(Vector2 p) => new((2 * p.X - 1) * Aspect, 2 * p.Y - 1);

    /// <summary>Returns the height, as a fraction of the screen, above which an element in the middle of the lower edge is clear of the buttons in the corners; 0 if it does not reach them. <paramref name="halfWidth"/> is in overlay units.</summary>
    public static float GetCornerButtonsTop(float halfWidth) => MathF.Max(GetButtonsTop(OverlayPlacement.BottomLeft, halfWidth), GetButtonsTop(OverlayPlacement.BottomRight, halfWidth));

    static float GetButtonsTop(OverlayPlacement corner, float halfWidth)
    {
        if (!OverlayManager.main.Exists()) return 0;
        var innerCorner = new Vector2(Aspect, 0);
        foreach (var element in OverlayManager.main.allElements)
        {
            if (!element.Exists() || element.placement != corner || !element.IncludeInLayout()) continue;
            var size = element.GetNormalizedSize();
            innerCorner = new Vector2(innerCorner.X - size.X - 2 * UISettings.overlaySpacingNormalized, MathF.Max(innerCorner.Y, size.Y));
        }
        float margin = GetMarginNormalized();
        return innerCorner.Y == 0 || halfWidth < innerCorner.X - 2 * margin ? 0 : innerCorner.Y / 2 + margin + UISettings.overlaySpacingNormalized;
    }

    public static float Aspect => Devices.Display.Width / (float)Devices.Display.Height;
}
