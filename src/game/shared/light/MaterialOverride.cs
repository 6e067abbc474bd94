namespace Clv;

/// <summary>Replaces the materials of all renderers at and below its node.</summary>
public class MaterialOverride : VexelBehavior
{
    public List<Material> materials = [];

    protected override void Create()
    {
        foreach (var renderer in node.GetAllInChildren<Renderer>()) renderer.SetSharedMaterials(materials);
    }
}
