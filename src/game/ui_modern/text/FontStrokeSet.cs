namespace Clv.UI.Modern;

public class FontStroke
{
    /// <summary>Width of a vertical stroke as a fraction of the font size; -1 if unknown.</summary>
    public float strokeWidth = -1;
    public int fontWeight = 400;
    public FontAsset baseFontAsset, fontAsset;
}

/// <summary>The available weights of a font.</summary>
public class FontStrokeSet
{
    public FontAsset baseFontAsset;
    public FontStroke[] fontStrokes = [];

    public static FontStrokeSet BuildFromFontAsset(FontAsset baseFontAsset)
    {
        var strokes = new List<FontStroke>();
        for (int i = 1; i < baseFontAsset.Weights.Length; i++)
        {
            var font = i == 4 ? baseFontAsset : baseFontAsset.Weights[i];
            if (font == null || i != 4 && font == baseFontAsset || strokes.Exists(s => s.fontAsset == font)) continue;
            strokes.Add(new FontStroke { strokeWidth = FontStrokeData.Measure(font), fontWeight = i * 100, baseFontAsset = baseFontAsset, fontAsset = font });
        }
        return new FontStrokeSet { baseFontAsset = baseFontAsset, fontStrokes = [.. strokes] };
    }

    /// <summary>Returns the weight whose strokes are closest to this width. Of two equally close weights, returns the lighter.</summary>
    public FontStroke GetClosest(float strokeWidth) => fontStrokes.MinBy(s => MathF.Abs(s.strokeWidth - strokeWidth));
}
