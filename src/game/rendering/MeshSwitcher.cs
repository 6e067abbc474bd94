namespace Clv;

/// <summary>Switches the mesh and the materials of its node by name.</summary>
public class MeshSwitcher : VexelBehavior
{
    public class MeshItem
    {
        public string name = "";
        public Mesh mesh;
        /// <summary>If not set, the current materials stay.</summary>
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
