using Engine.Shapes;

namespace Engine;

// Elements that reuse others: includes, and copies of templates.
sealed partial class SceneReader
{
    Node Include(Entry entry, BuildContext context)
    {
        string path = entry.GetRequired("file");
        if (Resources.Files.GetFile(path) is not { } included)
        {
            entry.Report($"There is no file \"{path}\"{Spelling.Suggest(path, Resources.Files.Paths)}");
            return null;
        }
        var inner = new ContentDocument(included.Path, entry.File);
        foreach (var attribute in entry.Attributes)
            if (attribute.Name != "file") inner.SetArgument(attribute);
        Node last = null;
        entry.TryRun(() => last = ReadContent(new Entry(ContentDocument.Parse(included), inner), context));
        foreach (string name in inner.UnusedArguments) entry.Report($"{path} has no placeholder \"{name}\"");
        return last;
    }

    /// <summary>Builds what is in a template, once for each transform of the copy, and returns the last node. The copy can also give values for placeholders such as {name}, set attributes of the node, and change or add elements.</summary>
    Node ReadCopy(Entry entry, BuildContext context)
    {
        string name = entry.GetRequired("of");
        var templates = entry.File.Templates;
        if ((templates.GetValueOrDefault(name) ?? Resources.Find<Template>(name, false)) is not { } template)
        {
            entry.Report($"There is no template \"{name}\"{Spelling.Suggest(name, templates.Keys.Concat(Resources.GetNames(typeof(Template))))}");
            return null;
        }
        string[] ownAttributes = ["of", .. nodeAttributes, .. LocalTransform.AttributeNames];
        Node last = null;
        foreach (var transform in LocalTransform.ReadAll(entry))
        {
            var content = template.GetEntry(entry.File);
            foreach (var attribute in entry.Attributes)
                if (!ownAttributes.Contains(attribute.Name)) content.File.SetArgument(attribute);
            var node = ReadContent(content, context with { Transform = context.Transform * transform });
            if (last == null)
                foreach (string unused in content.File.UnusedArguments) entry.Report($"The template \"{name}\" has no placeholder \"{unused}\"");
            if (node == null) continue;
            SetNodeAttributes(node, entry);
            ApplyChanges(entry, node, context.Style);
            last = node;
        }
        return last;
    }

    /// <summary>Inside a copy, a component that the template has already gets new values, and other elements are added; "change" does the same for nodes further down.</summary>
    void ApplyChanges(Entry entry, Node node, ShapeStyle style)
    {
        var builder = new MeshBuilder();
        foreach (var child in entry.Children)
        {
            if (child.Name == "change") ChangeDescendant(child, node, style);
            else if (char.IsUpper(child.Name[0]) && FindType(child) is { } type && node.Get(type) is { } existing) fields.SetFields(existing, child, node);
            else ReadElement(child, new BuildContext(node, builder, LocalTransform.None, style));
        }
        if (!builder.IsEmpty) builder.AddTo(node.Get<Renderer>() == null ? node : new Node("Added", node));
    }

    void ChangeDescendant(Entry entry, Node node, ShapeStyle style)
    {
        string path = entry.GetRequired("node");
        if (node.Find(path) is not { } descendant)
        {
            entry.Report(FieldReader.DescribeMissing(node, path));
            return;
        }
        var transform = LocalTransform.ReadAll(entry).First();
        if (entry.Has("at")) descendant.LocalPosition = transform.Position;
        if (entry.Has("turn")) descendant.LocalRotation = transform.Rotation;
        if (entry.Has("scale")) descendant.LocalScale = transform.Scale;
        SetNodeAttributes(descendant, entry);
        ApplyChanges(entry, descendant, style);
    }
}
