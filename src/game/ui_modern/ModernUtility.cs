namespace Clv.UI.Modern;

public static class ModernUtility
{
    public static float GetFinalScale(float primaryScale, float secondaryScale) => Math.Clamp(primaryScale, 0, 2) + Math.Clamp(secondaryScale, 0, 2) - 1;
    public static float InterpolateFontSize(float primaryScale, float secondaryScale, float[] fontSizes) => fontSizes[2];
    /// <summary>Cameras of the scene leave the interface to the interface's own.</summary>
    public static void SetupSceneCameraLayers() { }
    public static FontAsset GetSymbolFontAsset() => Fonts.Find("FontAssets/Symbols-Regular");
    public static FontAsset GetDingbatFontAsset() => Fonts.Find("FontAssets/Dingbats-Regular");
}
