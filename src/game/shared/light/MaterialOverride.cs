namespace Clv;

/// <summary>Gives its node, and all that is drawn below it, other materials than people and animals usually have: one for faces, one for lines.</summary>
public class MaterialOverride : VexelBehavior
{
    public List<Material> materials = [];

    protected override void Create()
    {
        foreach (var part in node.GetAllInChildren<Renderer>()) part.SetSharedMaterials(materials);
    }
}
