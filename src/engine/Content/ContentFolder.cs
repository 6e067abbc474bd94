/*
 * Lists the paths below the content root once, when constructed, and answers lookups by name,
 * folder or path from that list. The lookups end in GetFile, which wraps a path in a TextAsset
 * whose text is read through a delegate. Where several files match, those of the given scene come
 * first.
 */
namespace Engine;

/// <summary>The files below content/, read on demand.</summary>
sealed class ContentFolder
{
    readonly string root;
    readonly List<string> paths = [];
    readonly ILookup<string, string> texts;
    /// <summary>
    /// Keeps one TextAsset per path. ContentDocument.Parse caches by that instance, so a new one
    /// would be parsed again.
    /// </summary>
    readonly Dictionary<string, TextAsset> loaded = [];

    public ContentFolder(string root, IEnumerable<ResourceKind> kinds)
    {
        this.root = root;
        if (!Directory.Exists(root)) Log.Error($"The content folder \"{root}\" does not exist");
        else paths.AddRange(Directory.EnumerateFiles(root, "*", SearchOption.AllDirectories)
            .Select(p => Path.GetRelativePath(root, p).Replace('\\', '/'))
            .Order(StringComparer.Ordinal));
        var folders = kinds.Select(k => k.Folder).ToHashSet();
        // Files inside a folder of a resource kind are left out. Others are listed under both
        // names: "Scenes/A/intro.txt" is found as "intro" and as "intro.txt".
        texts = paths.Where(p => !Path.GetDirectoryName(p).Split('/', '\\').Any(folders.Contains))
            .SelectMany(p => new[] { (name: Path.GetFileNameWithoutExtension(p), p), (name: Path.GetFileName(p), p) })
            .ToLookup(t => t.name, t => t.p);
    }

    /// <summary>Searches from the program's folder upwards, then from the working directory upwards.</summary>
    public static string Locate()
    {
        foreach (string start in new[] { AppContext.BaseDirectory, Directory.GetCurrentDirectory() })
            for (var folder = new DirectoryInfo(start); folder != null; folder = folder.Parent)
                if (Directory.Exists(Path.Combine(folder.FullName, "content", "Scenes"))) return Path.Combine(folder.FullName, "content");
        return Path.Combine(AppContext.BaseDirectory, "content");
    }

    public IReadOnlyList<string> Paths => paths;
    public IEnumerable<string> TextNames => texts.Select(t => t.Key);

    /// <summary>
    /// A name with a slash is tried as an exact path, then as a path without its extension. Other
    /// names go through the lookup, where the scene decides between duplicates.
    /// </summary>
    public TextAsset FindText(string name, string scene) =>
        name.Contains('/') ? GetFile(name) ?? GetFile(paths.Find(p => p.StartsWith(name + "."))) : GetFile(SortByScene(texts[name], scene).FirstOrDefault());

    public List<TextAsset> GetTexts(string folder) =>
        paths.Where(p => folder == "" || p.StartsWith(folder.TrimEnd('/') + "/")).Select(GetFile).ToList();

    /// <summary>Returns all files in folders with this name, at any depth: first those of the scene, then shared ones, then those of other scenes.</summary>
    public IEnumerable<TextAsset> FindFiles(string folder, string scene) =>
        SortByScene(paths.Where(p => p.StartsWith(folder + "/") || p.Contains("/" + folder + "/")), scene).Select(GetFile);

    /// <summary>
    /// The sort is stable, so paths of equal rank keep their ordinal order. With a null scene no
    /// path gets rank 0, and shared files lead.
    /// </summary>
    static IEnumerable<string> SortByScene(IEnumerable<string> paths, string scene) =>
        paths.OrderBy(p => p.StartsWith($"Scenes/{scene}/") ? 0 : p.StartsWith("Scenes/") ? 2 : 1);

    /// <summary>Returns the file at a path below content/, or null.</summary>
    public TextAsset GetFile(string path)
    {
        if (path == null) return null;
        if (loaded.TryGetValue(path, out var text)) return text;
        string fullPath = Path.Combine(root, path);
        // A missing file is not remembered, so a later call checks the disk again.
        if (!File.Exists(fullPath)) return null;
        return loaded[path] = new TextAsset(Path.GetFileNameWithoutExtension(path), () => File.ReadAllText(fullPath), path);
    }
}
