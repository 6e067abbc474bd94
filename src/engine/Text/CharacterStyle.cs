namespace Engine;

/// <summary>The style of a character, from the text's settings and the markup around it.</summary>
record struct CharacterStyle
{
    public FontAsset font;
    public int weight;
    public bool isItalic, isUnderlined, isStruckThrough;
    public float size;
    /// <summary>Null for the colour of the text.</summary>
    public Colour? colour;
    /// <summary>Null for the material of the font.</summary>
    public Material material;
    public Align align;
    /// <summary>Distance from the left margin (the right one in right-to-left text), in units of the text.</summary>
    public float indent;
}
