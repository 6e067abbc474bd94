namespace Engine;

/// <summary>The style of a character, from the text's settings and the markup around it.</summary>
record struct CharacterStyle
{
    public FontAsset Font;
    public int Weight;
    public bool IsItalic, IsUnderlined, IsStruckThrough;
    public float Size;
    /// <summary>Null for the colour of the text.</summary>
    public Colour? Colour;
    /// <summary>Null for the material of the font.</summary>
    public Material Material;
    public Align Align;
    /// <summary>Distance from the left margin (the right one in right-to-left text), in units of the text.</summary>
    public float Indent;
}
