namespace Clv.UI.Modern;

public static class ModernUtility
{
    /// <summary>Mask of engine layers 5 and 6, the flat and the 3D interface.</summary>
    public const int InterfaceMask = 0x60;

    /// <summary>Combines two scales from 0 to 2. The result ranges from -1 to 3; 1 is the default size.</summary>
    public static float GetFinalScale(float primaryScale, float secondaryScale) => Math.Clamp(primaryScale, 0, 2) + Math.Clamp(secondaryScale, 0, 2) - 1;

    /// <summary>Interpolates between the font sizes for the scales -1, 0, 1, 2 and 3.</summary>
    public static float InterpolateFontSize(float primaryScale, float secondaryScale, float[] fontSizes)
    {
        float scale = GetFinalScale(primaryScale, secondaryScale) + 1;
        int lowerIndex = Math.Clamp((int)MathF.Floor(scale), 0, fontSizes.Length - 2);
        return fontSizes[lowerIndex] + (fontSizes[lowerIndex + 1] - fontSizes[lowerIndex]) * Math.Clamp(scale - lowerIndex, 0, 1);
    }

    /// <summary>Excludes the interface from what the scene's cameras draw; it has cameras of its own.</summary>
    public static void SetupSceneCameraLayers()
    {
        foreach (var camera in Stage.FindAll<Camera>(true))
            if (camera.node.layer is not (5 or 6 or ScreenManager.layer)) camera.mask &= ~InterfaceMask;
    }

    public static FontAsset GetSymbolFontAsset() => Fonts.Find("FontAssets/Symbols-Regular");
    public static FontAsset GetDingbatFontAsset() => Fonts.Find("FontAssets/Dingbats-Regular");
}
