namespace Clv.UI;

/// <summary>The overlay's space: the centre is 0, up is 1, right is the width of the picture by its height.</summary>
public static class OverlayUtility
{
    public static float GetMargin() => UISettings.overlayMargin * Modern.ModernSettings.physicalScale;
    public static float GetMarginNormalized() => UISettings.overlayMarginNormalized * Modern.ModernSettings.physicalScale;
    public static Vector2 ToViewportPoint(Vector2 p) => new(p.X / Aspect * 0.5f + 0.5f, p.Y * 0.5f + 0.5f);
    public static Vector2 ToNormalizedPoint(Vector2 p) => new((2 * p.X - 1) * Aspect, 2 * p.Y - 1);
    public static float Aspect => Devices.Display.Width / (float)Devices.Display.Height;
}
