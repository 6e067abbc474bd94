/*
 * Translates effect tags into font tags before layout, and afterwards recognises the effects of a
 * text by its materials. Conversion picks a material by name, and GetEffectIndexFromMaterial reads
 * the effect's number back from a shader property. That number ties the parts together: it indexes
 * tagNames, tagInfo and the effects array, and is the bit position in masks. LocaleSetup has to
 * run before conversion for handwriting to follow the language.
 */
using System.Runtime.InteropServices;
using System.Text.RegularExpressions;

namespace Clv.UI.Modern;

/// <summary>Replacement for an effect tag: the suffix of the material's name, and additional markup inside the font tag.</summary>
public class TagInfo(string name)
{
    public readonly string name = name;
    public string open = "", close = "";
}

/// <summary>Replaces effect tags by font tags with the effect's material, and recognises effects by their materials.</summary>
public static partial class TextEffectUtility
{
    public const string alphaShaderProperty = "_Alpha", effectShaderProperty = "_EffectID", textureShaderProperty = "_FaceTex";
    public const float vertexPositionDivisor = 10;
    const string outputTagOpen = "<font=\"{0}\" material=\"{0}-{1}\">{2}", outputTagClose = "{0}</font>";

    /// <summary>
    /// The fixed seed gives the same noise in each run, so that only a text's own seed varies it.
    /// </summary>
    public static readonly Noise1 effectNoise = new(512, new Random(1));
    /// <summary>Indexed by the number of the effect.</summary>
    public static readonly string[] tagNames = ["old", "spooky", "signal", "screen", "tty", "hypnosis", "wave", "hand"];
    public static readonly TagInfo[] tagInfo = [new("Old"), new("Spooky"), new("Signal"), new("Screen"), new("Teletype"), new("Hypnosis"), new("Wave"), new("Hand")];

    /// <summary>
    /// Has to list the same words as tagNames; a word missing there would give index -1 and make
    /// the lookup in tagInfo throw.
    /// </summary>
    [GeneratedRegex("<(old|spooky|signal|screen|tty|hypnosis|wave|hand)>")]
    private static partial Regex InputTagOpen();
    [GeneratedRegex("</(old|spooky|signal|screen|tty|hypnosis|wave|hand)>")]
    private static partial Regex InputTagClose();

    static TagInfo GetTagInfo(Match tag) => tagInfo[Array.IndexOf(tagNames, tag.Groups[1].Value)];

    public static string ConvertTags(string source, string baseFontName = null)
    {
        ConvertTagsAndReturnEffectsMask(source, out string converted, baseFontName);
        return converted;
    }

    /// <summary>Returns one bit for each effect in the converted text.</summary>
    public static int ConvertTagsAndReturnEffectsMask(string source, out string converted, string baseFontName = null)
    {
        // With effects switched off the tags are removed but their text stays, and the mask is 0
        // even if there were tags.
        if (!TextEffectSettings.effectsEnabled)
        {
            converted = ConvertTagsToDisabled(source);
            return 0;
        }
        string font = baseFontName ?? LocManager.main.activeLanguage.modernFontAsset.Name;
        int mask = 0;
        converted = InputTagOpen().Replace(source, tag =>
        {
            // For a tty tag and a font named F, the material becomes F-Teletype and the mask gains
            // 1 shifted by 4, which is 16. A repeated tag leaves the mask as it is.
            mask |= 1 << Array.IndexOf(tagNames, tag.Groups[1].Value);
            return string.Format(outputTagOpen, font, GetTagInfo(tag).name, GetTagInfo(tag).open);
        });
        converted = InputTagClose().Replace(converted, tag => string.Format(outputTagClose, GetTagInfo(tag).close));
        return mask;
    }

    public static string ConvertTagsToDisabled(string text) => InputTagClose().Replace(InputTagOpen().Replace(text, ""), "");

    /// <summary>Shows tagged text in a plain colour instead.</summary>
    public static string ConvertTagsToUnsupported(string text) => InputTagClose().Replace(InputTagOpen().Replace(text, "<color=#00ffff>"), "</color>");

    public static bool HasEffects(string source) => source != null && InputTagOpen().IsMatch(source);
    public static bool HasEffects(SdfText textMesh) => GetEffectMaskFromTextMesh(textMesh) != 0;
    public static int GetEffectMaskFromTextMesh(SdfText textMesh) => GetEffectMaskFromTextInfo(textMesh.Layout);

    public static int GetEffectMaskFromTextInfo(TextLayout textInfo)
    {
        int mask = 0;
        // Parts without an effect are skipped, since shifting 1 by -1 would set the top bit and
        // make the mask negative.
        foreach (var part in textInfo.Parts)
            if (GetEffectIndexFromMaterial(part.Material) is var effect and >= 0) mask |= 1 << effect;
        return mask;
    }

    /// <summary>
    /// The shader property holds the effect's number plus one: 5 gives 4, Teletype, and 0 gives
    /// None.
    /// </summary>
    public static int GetEffectIndexFromMaterial(Material material) => material.Has(effectShaderProperty) ? (int)material.GetFloat(effectShaderProperty) - 1 : TextEffect.None;
    public static bool IsFontSupported(string fontName) => true;

    /// <summary>
    /// None and other numbers out of range give the font's plain material; 6 gives the one whose
    /// name ends in -Wave.
    /// </summary>
    public static Material GetEffectMaterial(FontAsset fontAsset, int effectIndex) =>
        effectIndex is < 0 or >= TextEffect.effectCount ? fontAsset.Material : Fonts.GetMaterial(fontAsset, $"{fontAsset.Name}-{tagInfo[effectIndex].name}");

    public static TextEffect[] InstantiateEffectsArray()
    {
        // The order has to match the constants in TextEffect, since the manager picks an effect by
        // its number.
        TextEffect[] effects = [new TextEffectOld(), new TextEffectSpooky(), new TextEffectSignal(), new TextEffectScreen(),
            new TextEffectTeletype(), new TextEffectHypnosis(), new TextEffectWave(), new TextEffectHand()];
        for (int i = 0; i < effects.Length; i++) effects[i].effectIndex = i;
        return effects;
    }

    /// <summary>Returns the same value for the same seed and offset.</summary>
    public static float GetNoiseValue(float seed, int offset) => effectNoise.Sample((int)(effectNoise.size * seed) + offset);

    /// <summary>Writes the position of each vertex within the text to the second UV set, for shaders. The first UV set refers to the glyph atlas.</summary>
    public static void GenerateUVsFromVertices(SdfText text, int meshIndex, Vector2 scale, Vector2 offset)
    {
        var part = text.Layout.Parts[meshIndex];
        var corners = CollectionsMarshal.AsSpan(text.mesh.Positions).Slice(part.First, part.Count);
        var uvs = CollectionsMarshal.AsSpan(text.mesh.Uv2).Slice(part.First, part.Count);
        // The offset is added before scaling: x 40 with offset 10 and scale 0.05 gives 2.5.
        for (int i = 0; i < corners.Length; i++) uvs[i] = new Vector4((new Vector2(corners[i].X, corners[i].Y) + offset) * scale, 0, 0);
    }

    /// <summary>Handwriting is italic, if the language uses italics.</summary>
    public static void LocaleSetup()
    {
        // Texts converted earlier keep the markup they got, so they need another conversion after
        // a change of language.
        bool isItalic = LocManager.main.activeLanguage.useItalics;
        tagInfo[TextEffect.Hand].open = isItalic ? "<i>" : "";
        tagInfo[TextEffect.Hand].close = isItalic ? "</i>" : "";
    }
}
