namespace Engine;

/// <summary>How a letter looks, as the text's own settings and the markup around it say.</summary>
record struct CharacterStyle
{
    public FontAsset font;
    public int weight;
    public bool italic, underlined, struck;
    public float size;
    /// <summary>Null for the text's own colour.</summary>
    public Colour? colour;
    /// <summary>Null for the font's own material.</summary>
    public Material material;
    public Align align;
    /// <summary>In units of the text, from the left (or right) margin.</summary>
    public float indent;
}
