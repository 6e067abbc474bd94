namespace Clv.UI.Modern;

/// <summary>Selects font weights so that strokes are about equally wide on screen at every text size.</summary>
public static class FontStrokeUtility
{
    public static float GetStrokeWidth(FontAsset fontAsset) => FontStrokeData.Measure(fontAsset);
    public static float GetStrokeWidth(string fontName) => Resources.Find<FontAsset>(fontName, false) is { } font ? GetStrokeWidth(font) : -1;

    public static FontStrokeSet GetFontStrokeSet(FontAsset baseFontAsset)
    {
        if (FontStrokeData.strokeSets.TryGetValue(baseFontAsset, out var strokeSet)) return strokeSet;
        return FontStrokeData.strokeSets[baseFontAsset] = FontStrokeSet.BuildFromFontAsset(baseFontAsset);
    }

    /// <summary>Returns the font size as a fraction of the screen's height.</summary>
    public static float GetViewportFontSize(SdfText textMesh) => GetWorldSize(textMesh) / Canvas.Height;

    /// <summary>For text in the scene, where 10 units of font size are a metre.</summary>
    public static float GetViewportFontSize(SdfText textMesh, Camera camera) => GetWorldSize(textMesh) / camera.size / 20;

    static float GetWorldSize(SdfText textMesh) => textMesh.node.VectorToWorld(new Vector3(0, textMesh.size, 0)).Length();

    public static FontStroke GetClosestFontStroke(FontAsset baseFontAsset, float fontSize, float viewportStrokeWidth) =>
        GetFontStrokeSet(baseFontAsset).GetClosest(viewportStrokeWidth / (fontSize / Canvas.Height));
    public static FontStroke GetClosestFontStroke(SdfText textMesh, float viewportStrokeWidth) =>
        GetFontStrokeSet(textMesh.font).GetClosest(viewportStrokeWidth / GetViewportFontSize(textMesh));
    public static FontStroke GetClosestFontStroke(SdfText textMesh, Camera camera, float viewportStrokeWidth) =>
        GetFontStrokeSet(textMesh.font).GetClosest(viewportStrokeWidth / GetViewportFontSize(textMesh, camera));
}
