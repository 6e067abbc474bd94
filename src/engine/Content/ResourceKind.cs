using System.Xml.Linq;

namespace Engine;

/// <summary>Reads one kind of content file, whose objects are then found by name. Classes derived from <see cref="ResourceKind{T}"/> are found by reflection.</summary>
public abstract class ResourceKind
{
    internal abstract Type Type { get; }
    /// <summary>Name of the folders with such files, at any depth below content/.</summary>
    internal abstract string Folder { get; }
    internal abstract object Find(string name, string scene);
    internal abstract IEnumerable<string> Names { get; }
    internal abstract void ReadAll();
}

public abstract class ResourceKind<T>(string folder) : ResourceKind where T : class
{
    readonly Dictionary<string, Dictionary<string, T>> loaded = [];

    internal sealed override Type Type => typeof(T);
    internal sealed override string Folder => folder;

    /// <summary>Returns the objects in a file with their names. If <see cref="HasOneResourcePerFile"/> is set, the name has to be that of the file.</summary>
    protected abstract IEnumerable<(string name, T resource)> Read(TextAsset file);

    /// <summary>Sets the fields of an object from the attributes of an element. Invalid values are reported with their line.</summary>
    protected static void SetFields(object resource, XElement element, TextAsset file)
    {
        var members = Members.Get(resource.GetType());
        foreach (var attribute in new Entry(element, new ContentDocument(file.Path)).Attributes)
            attribute.TryRun(() =>
            {
                var member = members[attribute.Name] ?? throw new FormatException($"{resource.GetType().Name} has no \"{attribute.Name}\"{Spelling.Suggest(attribute.Name, members.Names)}");
                member.Set(resource, Values.IsList(member.Type, out var entryType)
                    ? Values.CreateList(member.Type, [.. Values.Split(attribute.Text, entryType).Select(word => Values.Read(word, entryType))])
                    : Values.Read(attribute.Text, member.Type));
            });
    }

    /// <summary>Whether each file contains a single object with the name of the file. Then names are known without reading it.</summary>
    protected virtual bool HasOneResourcePerFile => false;

    /// <summary>Whether a file has objects of its own. Subfolders may contain files that belong to another one.</summary>
    protected virtual bool IsResourceFile(TextAsset file) => true;

    IEnumerable<TextAsset> GetFiles(string scene) => Resources.Files.FindFiles(folder, scene).Where(IsResourceFile);

    internal override object Find(string name, string scene)
    {
        foreach (var file in GetFiles(scene))
        {
            if (HasOneResourcePerFile && file.Name != name) continue;
            if (GetResources(file).TryGetValue(name, out var resource)) return resource;
        }
        return null;
    }

    internal override IEnumerable<string> Names =>
        GetFiles(null).SelectMany(f => HasOneResourcePerFile ? [f.Name] : GetResources(f).Keys.ToArray());

    internal sealed override void ReadAll()
    {
        foreach (var file in GetFiles(null)) GetResources(file);
    }

    Dictionary<string, T> GetResources(TextAsset file)
    {
        if (loaded.TryGetValue(file.Path, out var resources)) return resources;
        loaded[file.Path] = resources = [];
        try
        {
            foreach (var (name, resource) in Read(file))
                if (!resources.TryAdd(name, resource)) Log.Error($"{file.Path}: \"{name}\" is defined twice");
        }
        catch (Exception failure)
        {
            Log.Error(failure.Message.StartsWith(file.Path) ? failure.Message : $"{file.Path}: {failure.Message}");
        }
        return resources;
    }
}
