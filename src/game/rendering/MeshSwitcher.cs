namespace Clv;

/// <summary>Changes what its node looks like, by name.</summary>
public class MeshSwitcher : VexelBehavior
{
    public class MeshItem
    {
        public string name = "";
        public Mesh mesh;
        /// <summary>None keeps those that it has.</summary>
        public List<Material> materials = [];
    }

    public List<MeshItem> meshes = [];

    public void SetMeshConfig(string name)
    {
        if (meshes.Find(m => m.name == name) is not { } item) return;
        myRenderer.mesh = item.mesh;
        if (item.materials.Count > 0) myRenderer.SetSharedMaterials(item.materials);
    }
}
