namespace Clv;

/// <summary>One typeface in up to seven sizes.</summary>
public class ScalableFont
{
    public class FontSet
    {
        public PixelFont xxsmall, xsmall, small, medium, large, xlarge, xxlarge;
    }

    public string name;
    public FontSet baseFont = new();

    /// <summary>Returns the font for a size from -3 to 3. If there is none, the next one towards the middle.</summary>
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
