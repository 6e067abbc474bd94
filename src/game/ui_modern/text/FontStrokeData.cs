namespace Clv.UI.Modern;

/// <summary>Apparent stroke widths of fonts.</summary>
public static class FontStrokeData
{
    /// <summary>Antialiasing makes thick strokes look thicker than they are. These factors correct the measured width.</summary>
    public static readonly float[] magicAAFactors = [1, 1.125f, 1.25f, 1.5f, 2, 2.5f];
    /// <summary>Indices of <see cref="magicAAFactors"/> for the weights 100 to 900, for text and for symbols.</summary>
    static readonly int[] textFactorIndices = [0, 0, 1, 2, 3, 4, 5, 5, 5], symbolFactorIndices = [0, 1, 2, 3, 3, 3, 3, 3, 3];

    static readonly Dictionary<FontAsset, float> strokeWidths = [];
    public static readonly Dictionary<FontAsset, FontStrokeSet> strokeSets = [];

    /// <summary>Returns the apparent stroke width as a fraction of the font size; -1 if unknown.</summary>
    public static float Measure(FontAsset font)
    {
        if (strokeWidths.TryGetValue(font, out float width)) return width;
        var factorIndices = font.Name.StartsWith("Symbols") ? symbolFactorIndices : textFactorIndices;
        return strokeWidths[font] = font.StrokeWidth > 0 ? font.StrokeWidth * magicAAFactors[factorIndices[font.Weight / 100 - 1]] : -1;
    }
}
