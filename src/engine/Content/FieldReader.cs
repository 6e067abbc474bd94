using System.Collections;
using System.Numerics;

namespace Engine;

/// <summary>Sets fields by name, from attributes and child elements. References are resolved once all nodes exist.</summary>
sealed class FieldReader
{
    readonly List<Action> references = [];

    public void ResolveReferences()
    {
        foreach (var resolve in references) resolve();
        references.Clear();
    }

    /// <summary>Sets the fields of an object. Relative paths to nodes start at <paramref name="node"/>.</summary>
    public void SetFields(object target, Entry entry, Node node)
    {
        var members = Members.Get(target.GetType());
        foreach (var attribute in entry.Attributes)
            if (Find(attribute) is { } member) attribute.TryRun(() => Set(target, member, attribute, node));
        foreach (var group in entry.Children.GroupBy(e => e.Name))
            if (Find(group.First()) is { } member) group.First().TryRun(() => SetFromElements(target, member, [.. group], node));

        Member Find(Entry named)
        {
            if (members[named.Name] is { } member) return member;
            named.Report($"{target.GetType().Name} has no \"{named.Name}\"{Spelling.Suggest(named.Name, members.Names)}");
            return null;
        }
    }

    public void Set(object target, Member member, Entry entry, Node node)
    {
        ContentCheck.Record(target, member, entry);
        if (!Values.IsList(member.Type, out var entryType))
        {
            ReadValue(entry.Text, member.Type, entry, node, value => Assign(target, member, value));
            return;
        }
        var words = Values.Split(entry.Text, entryType);
        var values = new object[words.Length];
        int pending = words.Length;
        if (pending == 0) Assign(target, member, Values.CreateList(member.Type, values));
        for (int i = 0; i < words.Length; i++)
        {
            int index = i;
            ReadValue(words[i], entryType, entry, node, value =>
            {
                values[index] = value;
                if (--pending == 0) Assign(target, member, Values.CreateList(member.Type, values));
            });
        }
    }

    /// <summary>Sets a field from the child elements with its name: the entries of a list, a record, or a value such as a long text. It is assigned last, when everything that it refers to exists.</summary>
    void SetFromElements(object target, Member member, List<Entry> entries, Node node)
    {
        bool isList = Values.IsList(member.Type, out var entryType);
        if (!isList && entries.Count > 1) entries[1].Report($"\"{member.Name}\" is set twice");
        var values = new object[isList ? entries.Count : 1];
        for (int i = 0; i < values.Length; i++)
        {
            int index = i;
            if (!IsRecord(isList ? entryType : member.Type)) ContentCheck.Record(target, member, entries[i]);
            ReadElement(entries[i], isList ? entryType : member.Type, isList ? null : member.Get(target), node, value => values[index] = value);
        }
        references.Add(() => Assign(target, member, isList ? Values.CreateList(member.Type, values) : values[0]));
    }

    void ReadElement(Entry entry, Type type, object current, Node node, Action<object> assign)
    {
        if (type == typeof(string)) assign(entry.Text);
        else if (type == typeof(TextAsset) && entry.Text is var text && text.Contains('\n')) assign(new TextAsset(entry.Location, text, entry.File.Path));
        else if (IsRecord(type))
        {
            object record = current ?? Activator.CreateInstance(type, true);
            SetFields(record, entry, node);
            assign(record);
        }
        else ReadValue(entry.Text, type, entry, node, assign);
    }

    /// <summary>Reads a value and passes it to <paramref name="assign"/>: at once, or, for nodes and components, when all of them exist.</summary>
    void ReadValue(string text, Type type, Entry entry, Node node, Action<object> assign)
    {
        if (Resources.Has(type))
        {
            object resource = Resources.Find(type, text, false);
            if (resource == null && text != "") entry.Report($"There is no {type.Name} \"{text}\"{Spelling.Suggest(text, Resources.GetNames(type))}");
            assign(resource);
        }
        else if (IsReference(type)) references.Add(() => entry.TryRun(() => assign(FindReference(node, text, type))));
        else assign(Values.Read(text, type, entry.File.Palette));
    }

    static bool IsReference(Type type) => type == typeof(Node) || type.IsInterface || typeof(Component).IsAssignableFrom(type);

    /// <summary>Whether the type is one of our own that can only be written as an element with fields.</summary>
    static bool IsRecord(Type type) => !Resources.Has(type) && !IsReference(type) && !type.IsPrimitive && !type.IsEnum && type.Assembly != typeof(Vector3).Assembly
        && type != typeof(string) && type != typeof(Colour) && type != typeof(Rect) && Nullable.GetUnderlyingType(type) == null;

    /// <summary>Finds a node, or a component on it, by path: below <paramref name="startNode"/>, from the root with a leading "/", upwards with "..", or "." for the node itself.</summary>
    static object FindReference(Node startNode, string path, Type type)
    {
        if (path == "") return null;
        var found = startNode;
        string remaining = path;
        while (remaining == ".." || remaining.StartsWith("../"))
        {
            found = found?.Parent;
            remaining = remaining.Length > 3 ? remaining[3..] : ".";
        }
        if (remaining != ".") found = found == null ? Stage.Find(remaining, true) : found.Find(remaining);
        if (found == null) throw new FormatException(DescribeMissing(startNode, path));
        if (type == typeof(Node)) return found;
        return (object)found.Components.FirstOrDefault(type.IsInstanceOfType) ?? throw new FormatException($"{found.Path} has no {type.Name}");
    }

    public static string DescribeMissing(Node startNode, string path)
    {
        string nearestName = Spelling.FindNearest(path[(path.LastIndexOf('/') + 1)..], Stage.GetNodes().Select(n => n.name));
        string suggestion = Stage.GetNodes().FirstOrDefault(n => n.name == nearestName)?.Path, below = startNode.Path + "/";
        if (suggestion?.StartsWith(below) == true) suggestion = suggestion[below.Length..];
        return (path.StartsWith('/') ? $"There is no node \"{path}\"" : $"There is no \"{path}\" below {startNode.Path}") + (suggestion == null ? "" : $", did you mean \"{suggestion}\"?");
    }

    static void Assign(object target, Member member, object value)
    {
        if (member.CanSet) member.Set(target, value);
        else if (value is IList newEntries && member.Get(target) is IList { IsReadOnly: false } currentEntries)
        {
            currentEntries.Clear();
            foreach (object entry in newEntries) currentEntries.Add(entry);
        }
        else throw new FormatException($"{target.GetType().Name} does not allow \"{member.Name}\" to be set");
    }
}
