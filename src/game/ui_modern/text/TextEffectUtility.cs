namespace Clv.UI.Modern;

/// <summary>Turns effect tags into switches to the effect's material, and tells effects from materials.</summary>
public static class TextEffectUtility
{
    public static string ConvertTags(string source, string baseFontName = null) => source;
    public static string ConvertTagsToDisabled(string text) => text;
    public static string ConvertTagsToUnsupported(string text) => text;
    public static int ConvertTagsAndReturnEffectsMask(string source, out string converted, string baseFontName = null)
    {
        converted = source;
        return 0;
    }
    public static bool HasEffects(string source) => false;
    public static bool HasEffects(DistanceText textMesh) => false;
    public static int GetEffectMaskFromTextMesh(DistanceText textMesh) => 0;
    public static int GetEffectMaskFromTextInfo(TextLayout textInfo) => 0;
    public static int GetEffectIndexFromMaterial(Material material) => -1;
    public static bool IsFontSupported(string fontName) => true;
    public static Material GetEffectMaterial(FontAsset fontAsset, int effectIndex) => fontAsset.material;
    public static void LocaleSetup() { }
}
