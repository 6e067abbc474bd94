namespace Clv.UI.Modern;

/// <summary>Picks the weight whose stems come out equally wide on screen at any size.</summary>
public static class FontStrokeUtility
{
    public static float GetStrokeWidth(FontAsset fontAsset) => FontStrokeData.Measure(fontAsset);
    public static float GetStrokeWidth(string fontName) => Resources.Find<FontAsset>(fontName, false) is { } font ? GetStrokeWidth(font) : -1;

    public static FontStrokeSet GetFontStrokeSet(FontAsset baseFontAsset)
    {
        if (FontStrokeData.strokeSets.TryGetValue(baseFontAsset, out var set)) return set;
        return FontStrokeData.strokeSets[baseFontAsset] = FontStrokeSet.BuildFromFontAsset(baseFontAsset);
    }

    /// <summary>The size of the letters as a share of the view's height.</summary>
    public static float GetViewportFontSize(SdfText textMesh) => WorldSize(textMesh) / Canvas.Height;

    /// <summary>For texts in the scene, where a unit of size is a tenth of a metre.</summary>
    public static float GetViewportFontSize(SdfText textMesh, Camera camera) => WorldSize(textMesh) / camera.size / 20;

    static float WorldSize(SdfText textMesh) => textMesh.node.VectorToWorld(new Vector3(0, textMesh.size, 0)).Length();

    public static FontStroke GetClosestFontStroke(FontAsset baseFontAsset, float fontSize, float viewportStrokeWidth) =>
        GetFontStrokeSet(baseFontAsset).GetClosest(viewportStrokeWidth / (fontSize / Canvas.Height));
    public static FontStroke GetClosestFontStroke(SdfText textMesh, float viewportStrokeWidth) =>
        GetFontStrokeSet(textMesh.font).GetClosest(viewportStrokeWidth / GetViewportFontSize(textMesh));
    public static FontStroke GetClosestFontStroke(SdfText textMesh, Camera camera, float viewportStrokeWidth) =>
        GetFontStrokeSet(textMesh.font).GetClosest(viewportStrokeWidth / GetViewportFontSize(textMesh, camera));
}
