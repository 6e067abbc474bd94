namespace Engine;

/// <summary>Letters on a grid, kept as text in content/Fonts.</summary>
public sealed class PixelFont
{
    public string name;
    /// <summary>Pixels from line to line, and of an ordinary letter's cell.</summary>
    public int lineHeight = 12, cellWidth = 7, ascent = 10;
    public Material material;
    public bool Has(int character) => false;
}
