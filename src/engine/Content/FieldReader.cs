using System.Collections;
using System.Numerics;

namespace Engine;

/// <summary>Sets fields by name, from attributes and child elements. References are resolved once all nodes exist.</summary>
sealed class FieldReader
{
    readonly List<Action> references = [];

    public void Resolve()
    {
        foreach (var look in references) look();
        references.Clear();
    }

    /// <summary>Sets the fields of a component, or of a record in it. Paths to other nodes start at <paramref name="node"/>.</summary>
    public void SetFields(object thing, Entry entry, Node node)
    {
        var members = Members.Of(thing.GetType());
        foreach (var attribute in entry.Attributes)
            if (Find(attribute) is { } member) attribute.Try(() => Set(thing, member, attribute, node));
        foreach (var group in entry.Children.GroupBy(e => e.Name))
            if (Find(group.First()) is { } member) group.First().Try(() => SetLong(thing, member, [.. group], node));

        Member Find(Entry named)
        {
            if (members[named.Name] is { } member) return member;
            named.Report($"{thing.GetType().Name} has no \"{named.Name}\"{Spelling.Suggest(named.Name, members.Names)}");
            return null;
        }
    }

    public void Set(object thing, Member member, Entry entry, Node node)
    {
        ContentCheck.Note(thing, member, entry);
        if (!Values.IsList(member.Type, out var kind))
        {
            Give(entry.Text, member.Type, entry, node, value => Put(thing, member, value));
            return;
        }
        var words = Values.Split(entry.Text, kind);
        var values = new object[words.Length];
        int missing = words.Length;
        if (missing == 0) Put(thing, member, Values.List(member.Type, values));
        for (int i = 0; i < words.Length; i++)
        {
            int place = i;
            Give(words[i], kind, entry, node, value =>
            {
                values[place] = value;
                if (--missing == 0) Put(thing, member, Values.List(member.Type, values));
            });
        }
    }

    /// <summary>Sets a field from the child elements with its name: the entries of a list, a record or a long text. It is assigned last, when everything that it refers to exists.</summary>
    void SetLong(object thing, Member member, List<Entry> entries, Node node)
    {
        bool many = Values.IsList(member.Type, out var kind);
        if (!many && entries.Count > 1) entries[1].Report($"\"{member.Name}\" is set twice");
        var values = new object[many ? entries.Count : 1];
        for (int i = 0; i < values.Length; i++)
        {
            int place = i;
            if (!IsRecord(many ? kind : member.Type)) ContentCheck.Note(thing, member, entries[i]);
            ReadLong(entries[i], many ? kind : member.Type, many ? null : member.Get(thing), node, value => values[place] = value);
        }
        references.Add(() => Put(thing, member, many ? Values.List(member.Type, values) : values[0]));
    }

    void ReadLong(Entry entry, Type type, object present, Node node, Action<object> take)
    {
        if (type == typeof(string)) take(entry.Text);
        else if (type == typeof(TextAsset) && entry.Text is var text && text.Contains('\n')) take(new TextAsset(entry.Where, text, entry.File.Path));
        else if (IsRecord(type))
        {
            object record = present ?? Activator.CreateInstance(type, true);
            SetFields(record, entry, node);
            take(record);
        }
        else Give(entry.Text, type, entry, node, take);
    }

    /// <summary>Passes on what a text stands for: at once, or, for nodes and components, when all of them exist.</summary>
    void Give(string text, Type type, Entry entry, Node node, Action<object> take)
    {
        if (Resources.Has(type))
        {
            object thing = Resources.Find(type, text, false);
            if (thing == null && text != "") entry.Report($"There is no {type.Name} \"{text}\"{Spelling.Suggest(text, Resources.Names(type))}");
            take(thing);
        }
        else if (IsReference(type)) references.Add(() => entry.Try(() => take(Seek(node, text, type))));
        else take(Values.Read(text, type, entry.File.palette));
    }

    static bool IsReference(Type type) => type == typeof(Node) || type.IsInterface || typeof(Component).IsAssignableFrom(type);

    /// <summary>Whether the type is one of our own that can only be written as an element with fields.</summary>
    static bool IsRecord(Type type) => !Resources.Has(type) && !IsReference(type) && !type.IsPrimitive && !type.IsEnum && type.Assembly != typeof(Vector3).Assembly
        && type != typeof(string) && type != typeof(Colour) && type != typeof(Rect) && Nullable.GetUnderlyingType(type) == null;

    /// <summary>Finds a node, or a component on it, by path: below <paramref name="from"/>, from the root with a leading "/", upwards with "..", or "." for the node itself.</summary>
    static object Seek(Node from, string path, Type type)
    {
        if (path == "") return null;
        var found = from;
        string rest = path;
        while (rest == ".." || rest.StartsWith("../"))
        {
            found = found?.Parent;
            rest = rest.Length > 3 ? rest[3..] : ".";
        }
        if (rest != ".") found = found == null ? Stage.Find(rest, true) : found.Find(rest);
        if (found == null) throw new FormatException(Missing(from, path));
        if (type == typeof(Node)) return found;
        return (object)found.Components.FirstOrDefault(type.IsInstanceOfType) ?? throw new FormatException($"{found.Path} has no {type.Name}");
    }

    public static string Missing(Node from, string path)
    {
        string near = Spelling.Nearest(path[(path.LastIndexOf('/') + 1)..], Stage.All().Select(n => n.name));
        string meant = Stage.All().FirstOrDefault(n => n.name == near)?.Path, below = from.Path + "/";
        if (meant?.StartsWith(below) == true) meant = meant[below.Length..];
        return (path.StartsWith('/') ? $"There is no node \"{path}\"" : $"There is no \"{path}\" below {from.Path}") + (meant == null ? "" : $", did you mean \"{meant}\"?");
    }

    static void Put(object thing, Member member, object value)
    {
        if (member.CanSet) member.Set(thing, value);
        else if (value is IList from && member.Get(thing) is IList { IsReadOnly: false } to)
        {
            to.Clear();
            foreach (object entry in from) to.Add(entry);
        }
        else throw new FormatException($"{thing.GetType().Name} does not allow \"{member.Name}\" to be set");
    }
}
