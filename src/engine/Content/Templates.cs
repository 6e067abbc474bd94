using System.Xml.Linq;

namespace Engine;

/// <summary>A node that is made again and again, as it is written down.</summary>
sealed record Template(XObject At, string Path)
{
    /// <summary>To be read anew, with the colours and templates of whoever asks.</summary>
    public Entry In(ContentDocument surroundings) => new(At, new ContentDocument(Path, surroundings, false));
}

sealed class TemplateFiles() : ResourceKind<Template>("Templates")
{
    protected override bool OnePerFile => true;
    protected override IEnumerable<(string, Template)> Read(TextAsset file) => [(file.name, new Template(ContentDocument.Parse(file), file.path))];
}

/// <summary>Prefabs: nodes that are made again and again, written in content/Templates or in the scene.</summary>
public static class Templates
{
    /// <summary>The running scene's file, whose colours and templates count for what is made later.</summary>
    internal static ContentDocument scene;

    static Template Written(string name) => scene?.templates.GetValueOrDefault(name) ?? Resources.Find<Template>(name, false);

    /// <summary>A new copy. What its behaviours do at their creation has been done on return. Null when there is no such template.</summary>
    public static Node Make(string name, Node parent = null)
    {
        if (Written(name) is { } template) return Build(() => new SceneReader().Read(template.In(scene), parent));
        Log.Warning($"There is no template \"{name}\"{Spelling.Suggest(name, Resources.Names(typeof(Template)))}");
        return null;
    }

    /// <summary>A copy of a node that stands in the scene, with all below it.</summary>
    public static Node Copy(Node original, Node parent = null) => Build(() => new Copier().Copy(original, parent));

    static Node Build(Func<Node> make)
    {
        Node node = null;
        Lifecycle.Build(() => node = make());
        // Within a scene that is still being put together, everything wakes with the scene.
        if (node != null && !Lifecycle.isBuilding) Lifecycle.ActivateBuilt([node]);
        return node;
    }
}
