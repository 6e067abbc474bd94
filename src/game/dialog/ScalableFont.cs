namespace Clv;

/// <summary>One typeface in seven sizes, not all of which need exist.</summary>
public class ScalableFont
{
    public class FontSet
    {
        public PixelFont xxsmall, xsmall, small, medium, large, xlarge, xxlarge;
    }

    public string name;
    public FontSet baseFont = new();

    /// <summary>From -3 to 3; where a size is missing, the next one towards the middle.</summary>
    public PixelFont Select(int scale)
    {
        PixelFont[] sizes = [baseFont.xxsmall, baseFont.xsmall, baseFont.small, baseFont.medium, baseFont.large, baseFont.xlarge, baseFont.xxlarge];
        for (scale = Math.Clamp(scale, -3, 3); ; scale -= Math.Sign(scale))
        {
            if (sizes[scale + 3] is { } font) return font;
            if (scale == 0) throw new InvalidOperationException(name + ": base font null");
        }
    }
}
