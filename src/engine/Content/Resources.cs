namespace Engine;

/// <summary>A text of the game's own data, which knows its name.</summary>
public sealed class TextAsset(string name, string text, string path = null)
{
    public readonly string name = name;
    public readonly string text = text;
    /// <summary>Below content/, for messages about it.</summary>
    public readonly string path = path;
}

/// <summary>Everything in content/, by name. What is missing yields null and one line in the log.</summary>
public static class Resources
{
    /// <summary>The folder content/, wherever the game was started from.</summary>
    public static string Folder { get; set; }

    /// <summary>A <see cref="TextAsset"/>, <see cref="Sound"/>, <see cref="Clip"/>, <see cref="Material"/>, <see cref="Mesh"/>, <see cref="Texture"/>, <see cref="FontAsset"/> or <see cref="PixelFont"/>.</summary>
    public static T Find<T>(string name, bool required = true) where T : class => null;
    /// <summary>All texts of a folder below content/, by name.</summary>
    public static List<TextAsset> TextsIn(string folder) => [];
}

/// <summary>Nodes that are made again and again: written in content/Templates, or by code that registers a name.</summary>
public static class Templates
{
    static readonly Dictionary<string, Func<Node, Node>> made = [];

    /// <summary>Code that puts the node together below a parent (null: at the top) and returns it.</summary>
    public static void Register(string name, Func<Node, Node> make) => made[name] = make;
    public static bool Has(string name) => made.ContainsKey(name);

    /// <summary>A new copy. What its behaviours do at their creation has been done on return. Null when there is no such template.</summary>
    public static Node Make(string name, Node parent = null)
    {
        if (!made.TryGetValue(name, out var make)) return null;
        Node node = null;
        Life.Build(() => node = make(parent));
        Life.Wake([node]);
        return node;
    }

    /// <summary>A copy of a node that stands in the scene, with all below it.</summary>
    public static Node Copy(Node original, Node parent = null) => null;
}
