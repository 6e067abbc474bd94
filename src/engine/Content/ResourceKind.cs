using System.Xml.Linq;

namespace Engine;

/// <summary>How files become things that are found by name. Whoever derives from <see cref="ResourceKind{T}"/> is found by type.</summary>
public abstract class ResourceKind
{
    internal abstract Type Type { get; }
    /// <summary>Files of this kind stand in folders of this name: in content/ itself, or beside a scene.</summary>
    internal abstract string Folder { get; }
    internal abstract object Find(string name, string scene);
    internal abstract IEnumerable<string> Names { get; }
    internal abstract void ReadAll();
}

public abstract class ResourceKind<T>(string folder) : ResourceKind where T : class
{
    readonly Dictionary<string, Dictionary<string, T>> read = [];

    internal sealed override Type Type => typeof(T);
    internal sealed override string Folder => folder;

    /// <summary>What a file holds, by name. A file that holds one thing is called like it.</summary>
    protected abstract IEnumerable<(string name, T thing)> Read(TextAsset file);

    /// <summary>Sets fields of a thing by name, from the attributes of an element. What makes no sense is told with its line.</summary>
    protected static void SetFields(object thing, XElement element, TextAsset file)
    {
        var members = Members.Of(thing.GetType());
        foreach (var attribute in new Entry(element, new ContentDocument(file.path)).Attributes)
            attribute.Try(() =>
            {
                var member = members[attribute.Name] ?? throw new FormatException($"{thing.GetType().Name} has no \"{attribute.Name}\"{Spelling.Suggest(attribute.Name, members.Names)}");
                member.Set(thing, Values.IsList(member.Type, out var kind)
                    ? Values.List(member.Type, [.. Values.Split(attribute.Text, kind).Select(word => Values.Read(word, kind))])
                    : Values.Read(attribute.Text, member.Type));
            });
    }

    /// <summary>Names can be told without reading the file: each holds one thing.</summary>
    protected virtual bool OnePerFile => false;

    /// <summary>Folders in such a folder may hold what belongs to a file, and is none of its own.</summary>
    protected virtual bool Holds(TextAsset file) => true;

    IEnumerable<TextAsset> Files(string scene) => Resources.Files.Below(folder, scene).Where(Holds);

    internal override object Find(string name, string scene)
    {
        foreach (var file in Files(scene))
        {
            if (OnePerFile && file.name != name) continue;
            if (Things(file).TryGetValue(name, out var thing)) return thing;
        }
        return null;
    }

    internal override IEnumerable<string> Names =>
        Files(null).SelectMany(f => OnePerFile ? [f.name] : Things(f).Keys.ToArray());

    internal sealed override void ReadAll()
    {
        foreach (var file in Files(null)) Things(file);
    }

    Dictionary<string, T> Things(TextAsset file)
    {
        if (read.TryGetValue(file.path, out var things)) return things;
        read[file.path] = things = [];
        try
        {
            foreach (var (name, thing) in Read(file))
                if (!things.TryAdd(name, thing)) Log.Error($"{file.path}: \"{name}\" stands there twice");
        }
        catch (Exception failure)
        {
            Log.Error(failure.Message.StartsWith(file.path) ? failure.Message : $"{file.path}: {failure.Message}");
        }
        return things;
    }
}
