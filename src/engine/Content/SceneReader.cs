using System.Numerics;
using System.Reflection;
using System.Xml.Linq;

namespace Engine;

/// <summary>Turns elements into nodes and components. What it cannot understand it reports, and goes on without.</summary>
sealed class SceneReader
{
    static readonly HashSet<string> nodeWords = ["name", "at", "turn", "scale", "tag", "layer", "active", "kept"];
    readonly List<Action> references = [];

    /// <summary>Builds everything in a file's top element. References are looked up when all of it stands.</summary>
    public void Read(XElement root, Markup file, Node parent)
    {
        foreach (var attribute in root.Attributes()) file.Give(attribute.Name.LocalName, file.Text(attribute));
        Content(root, file, parent);
        Resolve();
    }

    public Node Read(Template template, Markup scene, Node parent)
    {
        var node = Content(template.Element, new Markup(template.Path, scene, false), parent);
        Resolve();
        return node;
    }

    void Resolve()
    {
        foreach (var look in references) look();
        references.Clear();
    }

    /// <summary>Reads everything in an element and returns the last node that it made.</summary>
    Node Content(XElement element, Markup file, Node parent)
    {
        Node made = null;
        foreach (var child in element.Elements()) made = Element(child, file, parent) ?? made;
        return made;
    }

    Node Element(XElement element, Markup file, Node parent)
    {
        string kind = element.Name.LocalName;
        if (char.IsUpper(kind[0])) ReadComponent(element, file, parent);
        else switch (kind)
        {
            case "node": return ReadNode(element, file, parent);
            case "palette": ReadPalette(element, file); break;
            case "include": Include(element, file, parent); break;
            case "template": file.templates[Word(element, "name", file)] = new Template(element, file.Path); break;
            case "copy": return Copy(element, file, parent);
            default:
                file.Report(element, $"There is no shape \"{kind}\"{Spelling.Hint(kind, ["node", "palette", "include", "template", "copy"])}");
                break;
        }
        return null;
    }

    static string Word(XElement element, string attribute, Markup file)
    {
        if (element.Attribute(attribute) is { } found) return file.Text(found);
        file.Report(element, $"<{element.Name}> needs {attribute}=\"...\"");
        return "";
    }

    // ---- nodes

    Node ReadNode(XElement element, Markup file, Node parent)
    {
        var node = new Node(element.Name.LocalName, parent) { source = file.Where(element) };
        foreach (var attribute in element.Attributes())
            if (!Place(node, attribute, file))
                file.Report(attribute, $"A node has no \"{attribute.Name}\"{Spelling.Hint(attribute.Name.LocalName, nodeWords)}");
        Content(element, file, node);
        return node;
    }

    static bool Place(Node node, XAttribute attribute, Markup file)
    {
        string text = file.Text(attribute);
        try
        {
            switch (attribute.Name.LocalName)
            {
                case "name": node.name = text; break;
                case "at": node.LocalPosition = Read<Vector3>(text); break;
                case "turn": node.LocalEuler = Values.Numbers(text) is [var yaw] ? new Vector3(0, yaw, 0) : Read<Vector3>(text); break;
                case "scale": node.LocalScale = Values.Numbers(text) is [var all] ? new Vector3(all) : Read<Vector3>(text); break;
                case "tag": node.tag = text; break;
                case "layer": node.layer = Read<int>(text); break;
                case "active": node.Active = Read<bool>(text); break;
                case "kept": node.kept = Read<bool>(text); break;
                default: return false;
            }
        }
        catch (FormatException failure)
        {
            file.Report(attribute, failure.Message);
        }
        return true;
    }

    static T Read<T>(string text) => (T)Values.Read(text, typeof(T));

    void ReadPalette(XElement element, Markup file)
    {
        foreach (var attribute in element.Attributes())
            Try(attribute, file, () => file.palette[attribute.Name.LocalName] = Values.Colour(file.Text(attribute), file.palette));
    }

    // ---- other files, templates

    void Include(XElement element, Markup file, Node parent)
    {
        string path = Word(element, "file", file);
        if (Resources.Files.At(path) is not { } included)
        {
            file.Report(element, $"There is no file \"{path}\"{Spelling.Hint(path, Resources.Files.Paths)}");
            return;
        }
        var inner = new Markup(included.path, file);
        foreach (var attribute in element.Attributes())
            if (attribute.Name.LocalName != "file") inner.Give(attribute.Name.LocalName, file.Text(attribute));
        Try(element, file, () => Content(Markup.Parse(included), inner, parent));
        foreach (string name in inner.Unused) file.Report(element, $"{path} asks for no \"{name}\"");
    }

    /// <summary>What stands in a template, with what the copy changes: its place, values marked {name}, and settings of its components.</summary>
    Node Copy(XElement element, Markup file, Node parent)
    {
        string name = Word(element, "of", file);
        if ((file.templates.GetValueOrDefault(name) ?? Resources.Find<Template>(name, false)) is not { } template)
        {
            file.Report(element, $"There is no template \"{name}\"{Spelling.Hint(name, file.templates.Keys.Concat(Resources.Names(typeof(Template))))}");
            return null;
        }
        var inner = new Markup(template.Path, file, false);
        foreach (var attribute in element.Attributes())
            if (attribute.Name != "of" && !nodeWords.Contains(attribute.Name.LocalName)) inner.Give(attribute.Name.LocalName, file.Text(attribute));
        var node = Content(template.Element, inner, parent);
        foreach (string unused in inner.Unused) file.Report(element, $"The template \"{name}\" asks for no \"{unused}\"");
        if (node == null) return null;
        foreach (var attribute in element.Attributes()) Place(node, attribute, file);
        Change(element, file, node);
        return node;
    }

    /// <summary>Inside a copy, components that the template has are set anew, and <![CDATA[<change node="Path">]]> reaches the nodes below.</summary>
    void Change(XElement element, Markup file, Node node)
    {
        foreach (var child in element.Elements())
        {
            if (child.Name == "change")
            {
                string path = Word(child, "node", file);
                if (node.Find(path) is not { } below)
                {
                    file.Report(child, $"{Missing(node, path)}");
                    continue;
                }
                foreach (var attribute in child.Attributes())
                    if (attribute.Name != "node") Place(below, attribute, file);
                Change(child, file, below);
            }
            else if (char.IsUpper(child.Name.LocalName[0]) && FindType(child, file) is { } type && node.Get(type) is { } there) Fill(there, child, file, node);
            else Element(child, file, node);
        }
    }

    // ---- components

    void ReadComponent(XElement element, Markup file, Node node)
    {
        if (FindType(element, file) is not { } type) return;
        if (node == null)
        {
            file.Report(element, $"{type.Name} stands in no node");
            return;
        }
        Try(element, file, () => Fill(node.Add(type), element, file, node));
    }

    static Type FindType(XElement element, Markup file)
    {
        string name = element.Name.LocalName;
        try
        {
            if (Types.Find(name) is { } type) return type;
            file.Report(element, $"There is no component \"{name}\"{Spelling.Hint(name, Types.All.Where(t => t.IsSubclassOf(typeof(Component)) && !t.IsAbstract).Select(t => t.Name))}");
        }
        catch (AmbiguousMatchException failure)
        {
            file.Report(element, failure.Message);
        }
        return null;
    }

    /// <summary>Sets fields of a component, or of a record within one.</summary>
    void Fill(object thing, XElement element, Markup file, Node node)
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

    void Set(object thing, Member member, string text, XObject at, Markup file, Node node)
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

    static string Missing(Node from, string path)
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

    static void Try(XObject at, Markup file, Action work)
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
