namespace Engine;

/// <summary>A look of letters together with the page of the atlas that they stand on.</summary>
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
