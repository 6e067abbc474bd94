using System.Numerics;
using System.Reflection;
using System.Xml.Linq;

namespace Engine;

/// <summary>Sets fields by name, from attributes and from elements. What they refer to is looked up when all of it stands.</summary>
sealed class FieldReader
{
    readonly List<Action> references = [];

    public void Resolve()
    {
        foreach (var look in references) look();
        references.Clear();
    }

    /// <summary>Sets fields of a component, or of a record within one.</summary>
    public void Fill(object thing, XElement element, Markup file, Node node)
    {
        var members = Members.Of(thing.GetType());
        foreach (var attribute in element.Attributes())
            if (Find(attribute.Name.LocalName, attribute) is { } member)
                Try(attribute, file, () => Set(thing, member, file.Text(attribute), attribute, file, node));
        foreach (var group in element.Elements().GroupBy(e => e.Name.LocalName))
            if (Find(group.Key, group.First()) is { } member)
                Try(group.First(), file, () => SetLong(thing, member, [.. group], file, node));

        Member Find(string name, XObject at)
        {
            if (members[name] is { } member) return member;
            file.Report(at, $"{thing.GetType().Name} has no \"{name}\"{Spelling.Hint(name, members.Names)}");
            return null;
        }
    }

    public void Set(object thing, Member member, string text, XObject at, Markup file, Node node)
    {
        if (!Values.IsList(member.Type, out var entry))
        {
            Give(text, member.Type, at, file, node, value => Put(thing, member, value));
            return;
        }
        var words = Values.Split(text, entry);
        var entries = new object[words.Length];
        int missing = words.Length;
        if (missing == 0) Put(thing, member, Values.List(member.Type, entries));
        for (int i = 0; i < words.Length; i++)
        {
            int place = i;
            Give(words[i], entry, at, file, node, value =>
            {
                entries[place] = value;
                if (--missing == 0) Put(thing, member, Values.List(member.Type, entries));
            });
        }
    }

    /// <summary>Child elements named like a field: its entries, its record, or its long text. Set last, when all that they refer to exists.</summary>
    void SetLong(object thing, Member member, List<XElement> elements, Markup file, Node node)
    {
        bool many = Values.IsList(member.Type, out var entry);
        if (!many && elements.Count > 1) file.Report(elements[1], $"\"{member.Name}\" is set twice");
        var entries = new object[many ? elements.Count : 1];
        for (int i = 0; i < entries.Length; i++)
        {
            int place = i;
            ReadLong(elements[i], many ? entry : member.Type, many ? null : member.Get(thing), file, node, value => entries[place] = value);
        }
        references.Add(() => Put(thing, member, many ? Values.List(member.Type, entries) : entries[0]));
    }

    void ReadLong(XElement element, Type type, object present, Markup file, Node node, Action<object> take)
    {
        if (type == typeof(string)) take(file.Text(element));
        else if (type == typeof(TextAsset) && element.Value.Contains('\n')) take(new TextAsset(file.Where(element), file.Text(element), file.Path));
        else if (IsRecord(type))
        {
            object record = present ?? Activator.CreateInstance(type, true);
            Fill(record, element, file, node);
            take(record);
        }
        else Give(file.Text(element), type, element, file, node, take);
    }

    static bool IsRecord(Type type) => !Resources.Has(type) && !IsReference(type) && !type.IsPrimitive && !type.IsEnum && type.Assembly != typeof(Vector3).Assembly
        && type != typeof(string) && type != typeof(Colour) && type != typeof(Rect) && Nullable.GetUnderlyingType(type) == null;

    static bool IsReference(Type type) => type == typeof(Node) || type.IsInterface || typeof(Component).IsAssignableFrom(type);

    /// <summary>Hands over what a text stands for: now, or, for nodes and components, when all of them exist.</summary>
    void Give(string text, Type type, XObject at, Markup file, Node node, Action<object> take)
    {
        if (Resources.Has(type))
        {
            object thing = Resources.Find(type, text, false);
            if (thing == null && text != "") file.Report(at, $"There is no {type.Name} \"{text}\"{Spelling.Hint(text, Resources.Names(type))}");
            take(thing);
        }
        else if (IsReference(type)) references.Add(() => Try(at, file, () => take(Seek(node, text, type))));
        else take(Values.Read(text, type, file.palette));
    }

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
        string last = path[(path.LastIndexOf('/') + 1)..];
        string near = Spelling.Nearest(last, Stage.All().Select(n => n.name));
        var meant = Stage.All().FirstOrDefault(n => n.name == near);
        string below = from.Path + "/";
        string hint = meant == null ? "" : $", did you mean \"{(meant.Path.StartsWith(below) ? meant.Path[below.Length..] : meant.Path)}\"?";
        return path.StartsWith('/') ? $"There is no node \"{path}\"{hint}" : $"There is no \"{path}\" below {from.Path}{hint}";
    }

    static void Put(object thing, Member member, object value)
    {
        if (member.CanSet) member.Set(thing, value);
        else if (value is System.Collections.IList from && member.Get(thing) is System.Collections.IList { IsReadOnly: false } to)
        {
            to.Clear();
            foreach (object entry in from) to.Add(entry);
        }
        else throw new FormatException($"{thing.GetType().Name} does not let \"{member.Name}\" be set");
    }

    public static void Try(XObject at, Markup file, Action work)
    {
        try
        {
            work();
        }
        catch (Exception failure)
        {
            while (failure is TargetInvocationException { InnerException: { } inner }) failure = inner;
            file.Report(at, failure is FormatException or System.Xml.XmlException ? failure.Message : failure.ToString());
        }
    }
}
