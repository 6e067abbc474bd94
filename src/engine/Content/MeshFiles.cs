using Engine.Figures;

namespace Engine;

/// <summary>Meshes: a name, and shapes as in a scene. The name of a figure is also that of its body.</summary>
sealed class MeshFiles() : ResourceKind<Mesh>("Meshes")
{
    protected override IEnumerable<(string, Mesh)> Read(TextAsset file)
    {
        foreach (var entry in Markup.Read(file).Children) yield return (entry.Need("name"), new SceneReader().ReadMesh(entry));
    }

    internal override object Find(string name, string scene) => base.Find(name, scene) ?? Resources.Find<Figure>(name, false)?.Body;
    internal override IEnumerable<string> Names => base.Names.Concat(Resources.Names(typeof(Figure)));
}
