using System.Xml.Linq;

namespace Engine;

/// <summary>A text of the game's own data, which knows its name. It is read when somebody asks for it.</summary>
public sealed class TextAsset(string name, Func<string> read, string path = null)
{
    public TextAsset(string name, string text, string path = null) : this(name, () => text, path) { }

    public readonly string name = name;
    string kept;
    public string text => kept ??= read();
    /// <summary>Below content/, for messages about it.</summary>
    public readonly string path = path;
    /// <summary>Its top element, without white space between elements. A mistake in it is told with file and line.</summary>
    public XElement Xml => ContentDocument.Parse(this);
}

/// <summary>Everything in content/, by name. Where a name stands twice, the scene's own folder wins. What is missing yields null and one line in the log.</summary>
public static class Resources
{
    static string folder;
    static ContentFolder files;
    static Dictionary<Type, ResourceKind> kinds;
    static readonly Dictionary<(Type, string name, string scene), object> found = [];

    /// <summary>The folder content/, wherever the game was started from.</summary>
    public static string Folder
    {
        get => folder ??= ContentFolder.Search();
        set
        {
            folder = value;
            files = null;
            kinds = null;
            found.Clear();
        }
    }

    internal static ContentFolder Files => files ??= new ContentFolder(Folder, Kinds.Values);
    /// <summary>The scene whose own files come first: the running one, or the one that is being read.</summary>
    internal static string Scene { get; set; }

    static Dictionary<Type, ResourceKind> Kinds => kinds ??= TypeRegistry.All
        .Where(t => t.IsSubclassOf(typeof(ResourceKind)) && !t.IsAbstract)
        .Select(t => (ResourceKind)Activator.CreateInstance(t, true))
        .ToDictionary(k => k.Type);

    /// <summary>Things of this type are found by name.</summary>
    public static bool Has(Type type) => type == typeof(TextAsset) || Kinds.ContainsKey(type);

    /// <summary>A <see cref="TextAsset"/>, or anything that a <see cref="ResourceKind"/> reads.</summary>
    public static T Find<T>(string name, bool required = true) where T : class => (T)Find(typeof(T), name, required);

    public static object Find(Type type, string name, bool required = true)
    {
        if (string.IsNullOrEmpty(name)) return null;
        string scene = Scene ?? Stage.SceneName;
        if (!found.TryGetValue((type, name, scene), out object thing))
        {
            thing = type == typeof(TextAsset) ? Files.Text(name, scene) : Kinds.GetValueOrDefault(type)?.Find(name, scene);
            found[(type, name, scene)] = thing;
            if (thing == null && required) Log.Warning($"There is no {type.Name} \"{name}\"{Spelling.Suggest(name, Names(type))}");
        }
        return thing;
    }

    /// <summary>All names of a type.</summary>
    public static IEnumerable<string> Names(Type type) => type == typeof(TextAsset) ? Files.TextNames : Kinds.GetValueOrDefault(type)?.Names ?? [];

    /// <summary>Reads every file of every kind, so that mistakes in them are told.</summary>
    internal static void ReadAll()
    {
        foreach (var kind in Kinds.Values) kind.ReadAll();
    }

    /// <summary>All texts of a folder below content/, or all there are.</summary>
    public static List<TextAsset> TextsIn(string folder) => Files.TextsIn(folder);
}
