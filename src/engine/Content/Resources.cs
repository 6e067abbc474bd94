using System.Xml.Linq;

namespace Engine;

/// <summary>A text of the game's content with its name, read on demand.</summary>
public sealed class TextAsset(string name, Func<string> read, string path = null)
{
    public TextAsset(string name, string text, string path = null) : this(name, () => text, path) { }

    public readonly string Name = name;
    string loadedText;
    public string Text => loadedText ??= read();
    /// <summary>Relative to content/.</summary>
    public readonly string Path = path;
    /// <summary>The root element, without white space between elements. Syntax errors throw an exception with file and line.</summary>
    public XElement Xml => ContentDocument.Parse(this);
}

/// <summary>Everything in content/, by name. If a name exists several times, the scene's own folder wins. A missing resource yields null. The first request for it logs a warning if it is required.</summary>
public static class Resources
{
    static string folder;
    static ContentFolder files;
    static Dictionary<Type, ResourceKind> kinds;
    static readonly Dictionary<(Type, string name, string scene), object> cache = [];

    /// <summary>The folder content/. It is found wherever the game was started from.</summary>
    public static string Folder
    {
        get => folder ??= ContentFolder.Locate();
        set
        {
            folder = value;
            Reload();
        }
    }

    /// <summary>Discards everything that has been read, so that changed files are read again.</summary>
    public static void Reload()
    {
        files = null;
        kinds = null;
        cache.Clear();
    }

    internal static ContentFolder Files => files ??= new ContentFolder(Folder, Kinds.Values);
    /// <summary>The scene that is being read; its own files are found first. Otherwise null, and those of the running scene are found first.</summary>
    internal static string Scene { get; set; }

    static Dictionary<Type, ResourceKind> Kinds => kinds ??= TypeRegistry.All
        .Where(t => t.IsSubclassOf(typeof(ResourceKind)) && !t.IsAbstract)
        .Select(t => (ResourceKind)Activator.CreateInstance(t, true))
        .ToDictionary(k => k.Type);

    /// <summary>Whether objects of this type are found by name.</summary>
    public static bool Has(Type type) => type == typeof(TextAsset) || Kinds.ContainsKey(type);

    /// <summary>Finds a <see cref="TextAsset"/>, or anything that a <see cref="ResourceKind"/> reads.</summary>
    public static T Find<T>(string name, bool required = true) where T : class => (T)Find(typeof(T), name, required);

    public static object Find(Type type, string name, bool required = true)
    {
        if (string.IsNullOrEmpty(name)) return null;
        string scene = Scene ?? Stage.SceneName;
        if (!cache.TryGetValue((type, name, scene), out object resource))
        {
            resource = type == typeof(TextAsset) ? Files.FindText(name, scene) : Kinds.GetValueOrDefault(type)?.Find(name, scene);
            cache[(type, name, scene)] = resource;
            if (resource == null && required) Log.Warning($"There is no {type.Name} \"{name}\"{Spelling.Suggest(name, GetNames(type))}");
        }
        return resource;
    }

    /// <summary>Returns the names of all objects of a type.</summary>
    public static IEnumerable<string> GetNames(Type type) => type == typeof(TextAsset) ? Files.TextNames : Kinds.GetValueOrDefault(type)?.Names ?? [];

    /// <summary>Reads the files of every <see cref="ResourceKind"/>, so that all mistakes in them are reported.</summary>
    internal static void ReadAll()
    {
        foreach (var kind in Kinds.Values) kind.ReadAll();
    }

    /// <summary>Returns all files in a folder below content/, or all files for an empty name.</summary>
    public static List<TextAsset> GetTexts(string folder) => Files.GetTexts(folder);
}
