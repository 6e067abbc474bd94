using Engine.Characters;

namespace Engine;

/// <summary>Reads meshes: a name, and shapes as in a scene. The name of a character also finds the mesh of its body.</summary>
sealed class MeshFiles() : ResourceKind<Mesh>("Meshes")
{
    protected override IEnumerable<(string, Mesh)> Read(TextAsset file)
    {
        foreach (var entry in ContentDocument.Read(file).Children) yield return (entry.GetRequired("name"), new SceneReader().ReadMesh(entry));
    }

    internal override object Find(string name, string scene) => base.Find(name, scene) ?? Resources.Find<CharacterModel>(name, false)?.BodyMesh;
    internal override IEnumerable<string> Names => base.Names.Concat(Resources.GetNames(typeof(CharacterModel)));
}
