namespace Engine;

/// <summary>A typeface at one weight, drawn from signed distances. Sizes are in the text's own units.</summary>
public sealed class FontAsset
{
    public string name;
    /// <summary>Families of the system to look for, the first one found wins.</summary>
    public List<string> families = [];
    public int weight = 400;
    public bool italic;
    /// <summary>Size at which <see cref="lineHeight"/>, ascent and descent are given.</summary>
    public float pointSize = 90;
    public float lineHeight = 120;
    public float ascent = 95, descent = -25;
    public Material material;
    /// <summary>Assets for the weights 100 to 900, at 1 to 9; null means this one.</summary>
    public readonly FontAsset[] weights = new FontAsset[10];
    /// <summary>Asked for what this one lacks.</summary>
    public readonly List<FontAsset> fallbacks = [];
    public bool Has(int character) => false;
}

/// <summary>Letters on a grid, kept as text in content/Fonts.</summary>
public sealed class PixelFont
{
    public string name;
    /// <summary>Pixels from line to line, and of an ordinary letter's cell.</summary>
    public int lineHeight = 12, cellWidth = 7, ascent = 10;
    public Material material;
    public bool Has(int character) => false;
}

public static class Fonts
{
    public static FontAsset Default => null;
    public static FontAsset Find(string name) => null;
    public static PixelFont FindPixel(string name) => null;
}
