namespace Engine;

/// <summary>Copies of text materials, one for each page of the glyph atlas.</summary>
static class GlyphMaterials
{
    static readonly Dictionary<(Material look, int page), Material> made = [];

    public static Material Find(Material look, int page)
    {
        if (made.TryGetValue((look, page), out var material)) return material;
        material = look.Copy();
        material.texture = GlyphAtlas.Texture(page);
        return made[(look, page)] = material;
    }
}
