namespace Clv.UI.Modern;

/// <summary>How wide the strokes of each font look.</summary>
public static class FontStrokeData
{
    /// <summary>Soft edges make thick strokes look thicker than they are.</summary>
    public static readonly float[] magicAAFactors = [1, 1.125f, 1.25f, 1.5f, 2, 2.5f];
    /// <summary>Which factor holds for the weights 100 to 900: letters, and the symbols, whose strokes are all thin.</summary>
    static readonly int[] letters = [0, 0, 1, 2, 3, 4, 5, 5, 5], symbols = [0, 1, 2, 3, 3, 3, 3, 3, 3];

    static readonly Dictionary<FontAsset, float> measured = [];
    public static readonly Dictionary<FontAsset, FontStrokeSet> strokeSets = [];

    /// <summary>As a share of the em; -1 when there is no such font on this system.</summary>
    public static float Measure(FontAsset font)
    {
        if (measured.TryGetValue(font, out float width)) return width;
        var factors = font.name.StartsWith("Symbols") ? symbols : letters;
        return measured[font] = font.Stem > 0 ? font.Stem * magicAAFactors[factors[font.weight / 100 - 1]] : -1;
    }
}
