namespace Engine;

/// <summary>Copies of text materials, one for each page of the glyph atlas.</summary>
static class GlyphMaterials
{
    static readonly Dictionary<(Material baseMaterial, int page), Material> copies = [];

    public static Material Find(Material baseMaterial, int page)
    {
        if (copies.TryGetValue((baseMaterial, page), out var material)) return material;
        material = baseMaterial.Copy();
        material.texture = GlyphAtlas.GetTexture(page);
        return copies[(baseMaterial, page)] = material;
    }
}
