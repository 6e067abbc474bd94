using Engine.Shapes;

namespace Engine;

/// <summary>Elements that reuse others: includes, and copies of templates.</summary>
sealed partial class SceneReader
{
    Node Include(Entry entry, BuildContext spot)
    {
        string path = entry.GetRequired("file");
        if (Resources.Files.At(path) is not { } included)
        {
            entry.Report($"There is no file \"{path}\"{Spelling.Suggest(path, Resources.Files.Paths)}");
            return null;
        }
        var inner = new ContentDocument(included.path, entry.File);
        foreach (var attribute in entry.Attributes)
            if (attribute.Name != "file") inner.Give(attribute);
        Node made = null;
        entry.Try(() => made = ReadContent(new Entry(ContentDocument.Parse(included), inner), spot));
        foreach (string name in inner.Unused) entry.Report($"{path} has no placeholder \"{name}\"");
        return made;
    }

    /// <summary>Builds what is in a template, with what the copy changes: the transform, values for placeholders such as {name}, and fields of components.</summary>
    Node ReadCopy(Entry entry, BuildContext spot)
    {
        string name = entry.GetRequired("of");
        var templates = entry.File.templates;
        if ((templates.GetValueOrDefault(name) ?? Resources.Find<Template>(name, false)) is not { } template)
        {
            entry.Report($"There is no template \"{name}\"{Spelling.Suggest(name, templates.Keys.Concat(Resources.Names(typeof(Template))))}");
            return null;
        }
        string[] own = ["of", .. nodeWords, .. LocalTransform.Words];
        Node made = null;
        foreach (var place in LocalTransform.All(entry))
        {
            var content = template.In(entry.File);
            foreach (var attribute in entry.Attributes)
                if (!own.Contains(attribute.Name)) content.File.Give(attribute);
            var node = ReadContent(content, spot with { Place = spot.Place * place });
            if (made == null)
                foreach (string unused in content.File.Unused) entry.Report($"The template \"{name}\" has no placeholder \"{unused}\"");
            if (node == null) continue;
            SetWords(node, entry);
            Change(entry, node, spot.Look);
            made = node;
        }
        return made;
    }

    /// <summary>Inside a copy, a component that the template has already gets new values; "change" does the same for nodes further down.</summary>
    void Change(Entry entry, Node node, ShapeStyle look)
    {
        var picture = new MeshBuilder();
        foreach (var child in entry.Children)
        {
            if (child.Name == "change") ChangeBelow(child, node, look);
            else if (char.IsUpper(child.Name[0]) && FindType(child) is { } type && node.Get(type) is { } there) fields.SetFields(there, child, node);
            else ReadElement(child, new BuildContext(node, picture, LocalTransform.None, look));
        }
        if (!picture.IsEmpty) picture.AddTo(node.Get<Renderer>() == null ? node : new Node("Added", node));
    }

    void ChangeBelow(Entry entry, Node node, ShapeStyle look)
    {
        string path = entry.GetRequired("node");
        if (node.Find(path) is not { } below)
        {
            entry.Report(FieldReader.Missing(node, path));
            return;
        }
        var place = LocalTransform.All(entry).First();
        if (entry.Has("at")) below.LocalPosition = place.At;
        if (entry.Has("turn")) below.LocalRotation = place.Turn;
        if (entry.Has("scale")) below.LocalScale = place.Scale;
        SetWords(below, entry);
        Change(entry, below, look);
    }
}
