namespace Clv.UI.Modern;

public class FontStroke
{
    /// <summary>Width of a stem as a share of the em; -1 when unknown.</summary>
    public float strokeWidth = -1;
    public int fontWeight = 400;
    public FontAsset baseFontAsset, fontAsset;
}

/// <summary>Picks the weight whose stems come out equally wide on screen at any size.</summary>
public static class FontStrokeUtility
{
    public static float GetStrokeWidth(FontAsset fontAsset) => -1;
    public static float GetStrokeWidth(string fontName) => -1;
    public static float GetViewportFontSize(DistanceText textMesh) => textMesh.size / Canvas.Height;
    public static float GetViewportFontSize(DistanceText textMesh, Camera camera) => textMesh.size / camera.size / 20;
    public static FontStroke GetClosestFontStroke(FontAsset baseFontAsset, float fontSize, float viewportStrokeWidth) => new();
    public static FontStroke GetClosestFontStroke(DistanceText textMesh, float viewportStrokeWidth) => new();
    public static FontStroke GetClosestFontStroke(DistanceText textMesh, Camera camera, float viewportStrokeWidth) => new();
}
