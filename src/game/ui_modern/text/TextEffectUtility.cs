using System.Runtime.InteropServices;
using System.Text.RegularExpressions;

namespace Clv.UI.Modern;

/// <summary>What an effect tag becomes: the end of a material's name, and markup inside of its font switch.</summary>
public class TagInfo(string name)
{
    public readonly string name = name;
    public string open = "", close = "";
}

/// <summary>Turns effect tags into switches to the effect's material, and tells effects from materials.</summary>
public static partial class TextEffectUtility
{
    public const string alphaShaderProperty = "_Alpha", effectShaderProperty = "_EffectID", textureShaderProperty = "_FaceTex";
    public const float vertexPositionDivisor = 10;
    const string outputTagOpen = "<font=\"{0}\" material=\"{0}-{1}\">{2}", outputTagClose = "{0}</font>";

    public static readonly Noise1 effectNoise = new(512, new Random(1));
    /// <summary>In the order of the effects' numbers.</summary>
    public static readonly string[] tagNames = ["old", "spooky", "signal", "screen", "tty", "hypnosis", "wave", "hand"];
    public static readonly TagInfo[] tagInfo = [new("Old"), new("Spooky"), new("Signal"), new("Screen"), new("Teletype"), new("Hypnosis"), new("Wave"), new("Hand")];

    [GeneratedRegex("<(old|spooky|signal|screen|tty|hypnosis|wave|hand)>")]
    private static partial Regex InputTagOpen();
    [GeneratedRegex("</(old|spooky|signal|screen|tty|hypnosis|wave|hand)>")]
    private static partial Regex InputTagClose();

    static TagInfo Info(Match tag) => tagInfo[Array.IndexOf(tagNames, tag.Groups[1].Value)];

    public static string ConvertTags(string source, string baseFontName = null)
    {
        ConvertTagsAndReturnEffectsMask(source, out string converted, baseFontName);
        return converted;
    }

    /// <summary>One bit for each effect that was met.</summary>
    public static int ConvertTagsAndReturnEffectsMask(string source, out string converted, string baseFontName = null)
    {
        if (!TextEffectSettings.effectsEnabled)
        {
            converted = ConvertTagsToDisabled(source);
            return 0;
        }
        string font = baseFontName ?? LocManager.main.activeLanguage.modernFontAsset.name;
        int mask = 0;
        converted = InputTagOpen().Replace(source, tag =>
        {
            mask |= 1 << Array.IndexOf(tagNames, tag.Groups[1].Value);
            return string.Format(outputTagOpen, font, Info(tag).name, Info(tag).open);
        });
        converted = InputTagClose().Replace(converted, tag => string.Format(outputTagClose, Info(tag).close));
        return mask;
    }

    public static string ConvertTagsToDisabled(string text) => InputTagClose().Replace(InputTagOpen().Replace(text, ""), "");

    /// <summary>Marks the tagged text in a plain colour.</summary>
    public static string ConvertTagsToUnsupported(string text) => InputTagClose().Replace(InputTagOpen().Replace(text, "<color=#00ffff>"), "</color>");

    public static bool HasEffects(string source) => source != null && InputTagOpen().IsMatch(source);
    public static bool HasEffects(SdfText textMesh) => GetEffectMaskFromTextMesh(textMesh) != 0;
    public static int GetEffectMaskFromTextMesh(SdfText textMesh) => GetEffectMaskFromTextInfo(textMesh.Layout);

    public static int GetEffectMaskFromTextInfo(TextLayout textInfo)
    {
        int mask = 0;
        foreach (var part in textInfo.parts)
            if (GetEffectIndexFromMaterial(part.Material) is var effect and >= 0) mask |= 1 << effect;
        return mask;
    }

    public static int GetEffectIndexFromMaterial(Material material) => material.Has(effectShaderProperty) ? (int)material.GetFloat(effectShaderProperty) - 1 : TextEffect.None;
    public static bool IsFontSupported(string fontName) => true;

    public static Material GetEffectMaterial(FontAsset fontAsset, int effectIndex) =>
        effectIndex is < 0 or >= TextEffect.effectCount ? fontAsset.material : Fonts.GetMaterial(fontAsset, $"{fontAsset.name}-{tagInfo[effectIndex].name}");

    public static TextEffect[] InstantiateEffectsArray()
    {
        TextEffect[] effects = [new TextEffectOld(), new TextEffectSpooky(), new TextEffectSignal(), new TextEffectScreen(),
            new TextEffectTeletype(), new TextEffectHypnosis(), new TextEffectWave(), new TextEffectHand()];
        for (int i = 0; i < effects.Length; i++) effects[i].effectIndex = i;
        return effects;
    }

    /// <summary>The same for the same text and offset.</summary>
    public static float GetNoiseValue(float seed, int offset) => effectNoise.Sample((int)(effectNoise.size * seed) + offset);

    /// <summary>Gives shaders the place of each letter, whatever its place in the atlas.</summary>
    public static void GenerateUVsFromVertices(SdfText text, int meshIndex, Vector2 scale, Vector2 offset)
    {
        var part = text.Layout.parts[meshIndex];
        var corners = CollectionsMarshal.AsSpan(text.mesh.positions).Slice(part.First, part.Count);
        var places = CollectionsMarshal.AsSpan(text.mesh.uv2).Slice(part.First, part.Count);
        for (int i = 0; i < corners.Length; i++) places[i] = new Vector4((new Vector2(corners[i].X, corners[i].Y) + offset) * scale, 0, 0);
    }

    /// <summary>Handwriting leans where the language keeps italics.</summary>
    public static void LocaleSetup()
    {
        bool leans = LocManager.main.activeLanguage.useItalics;
        tagInfo[TextEffect.Hand].open = leans ? "<i>" : "";
        tagInfo[TextEffect.Hand].close = leans ? "</i>" : "";
    }
}
