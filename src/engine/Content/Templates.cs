using System.Xml.Linq;

namespace Engine;

/// <summary>An element from which nodes can be built repeatedly.</summary>
sealed record Template(XObject Element, string Path)
{
    /// <summary>Returns the element, to be read with the palette and the templates of another file.</summary>
    public Entry GetEntry(ContentDocument outer) => new(Element, new ContentDocument(Path, outer, false));
}

sealed class TemplateFiles() : ResourceKind<Template>("Templates")
{
    protected override bool HasOneResourcePerFile => true;
    protected override IEnumerable<(string, Template)> Read(TextAsset file) => [(file.Name, new Template(ContentDocument.Parse(file), file.Path))];
}

/// <summary>Prefabs: nodes that can be built repeatedly, defined in folders named "Templates" or in a scene's own files.</summary>
public static class Templates
{
    /// <summary>The running scene's file. Its palette and templates also apply to copies that are made later.</summary>
    internal static ContentDocument scene;

    static Template FindTemplate(string name) => scene?.Templates.GetValueOrDefault(name) ?? Resources.Find<Template>(name, false);

    /// <summary>Builds a new copy. If it is active, <see cref="Behaviour.Create"/> has already run on return, unless a scene is being built. Null if there is no such template.</summary>
    public static Node Create(string name, Node parent = null)
    {
        if (FindTemplate(name) is { } template) return Build(() => new SceneReader().Read(template.GetEntry(scene), parent));
        Log.Warning($"There is no template \"{name}\"{Spelling.Suggest(name, Resources.GetNames(typeof(Template)))}");
        return null;
    }

    /// <summary>Copies a node of the scene with all its descendants.</summary>
    public static Node Copy(Node original, Node parent = null) => Build(() => new Copier().Copy(original, parent));

    static Node Build(Func<Node> make)
    {
        Node node = null;
        Lifecycle.Build(() => node = make());
        // While a scene is still being built, its copies are activated together with it.
        if (node != null && !Lifecycle.IsBuilding) Lifecycle.ActivateBuilt([node]);
        return node;
    }
}
