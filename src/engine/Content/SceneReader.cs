using System.Reflection;
using System.Xml.Linq;
using Engine.Figures;
using Engine.Shapes;

namespace Engine;

/// <summary>Where something is being read: below a node, at a place within its picture, with the look of its surroundings.</summary>
sealed record Spot(Node Node, Modeller Picture, Placement Place, Look Look);

/// <summary>Turns elements into nodes, shapes and components. What it cannot understand it reports, and goes on without.</summary>
sealed class SceneReader
{
    static readonly string[] nodeWords = ["name", "tag", "layer", "active", "kept"];
    static readonly string[] serviceWords = ["collide", "walk", "obstacle"];
    static readonly string[] others = ["node", "group", "palette", "include", "template", "copy", "figure"];
    static readonly Members looks = Members.Of(typeof(Look));
    readonly FieldReader fields = new();

    public void Read(XElement scene, Markup file)
    {
        foreach (var attribute in scene.Attributes()) file.Give(attribute.Name.LocalName, file.Text(attribute));
        ReadAll(scene, file, null);
    }

    /// <summary>Reads everything in an element and returns the last node that it made. References are looked up when all of it stands.</summary>
    public Node ReadAll(XElement element, Markup file, Node parent)
    {
        var spot = new Spot(parent, new Modeller(), Placement.None, new Look());
        var node = Content(element, file, spot);
        Show(spot.Picture, parent);
        fields.Resolve();
        return node;
    }

    Node Content(XElement element, Markup file, Spot spot)
    {
        Node made = null;
        foreach (var child in element.Elements()) made = Element(child, file, spot) ?? made;
        return made;
    }

    Node Element(XElement element, Markup file, Spot spot)
    {
        string kind = element.Name.LocalName;
        if (char.IsUpper(kind[0])) ReadComponent(element, file, spot.Node);
        else switch (kind)
        {
            case "node": return ReadNode(element, file, spot);
            case "group": return ReadGroup(element, file, spot);
            case "palette": ReadPalette(element, file); break;
            case "include": Include(element, file, spot); break;
            case "template": file.templates[Word(element, "name", file)] = new Template(element, file.Path); break;
            case "copy": return Copy(element, file, spot);
            case "figure": return ReadFigure(element, file, spot);
            default:
                if (Shape.Find(kind) is { } type) return ReadShape(element, type, file, spot);
                file.Report(element, $"There is no shape \"{kind}\"{Spelling.Hint(kind, Shape.Names.Concat(others))}");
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

    // ---- nodes and shapes

    Node ReadNode(XElement element, Markup file, Spot spot)
    {
        var look = ReadLook(element, file, spot, [.. nodeWords, .. Placement.Words]);
        Node made = null;
        foreach (var place in Placement.All(element, file)) made = MakeNode(element, file, spot with { Look = look }, place);
        return made;
    }

    /// <summary>Somebody from content/Figures, called like the file unless "like" names another one.</summary>
    Node ReadFigure(XElement element, Markup file, Spot spot)
    {
        string name = Word(element, element.Attribute("like") == null ? "name" : "like", file);
        if (Resources.Find<Figure>(name, false) is not { } figure)
        {
            file.Report(element, $"There is no figure \"{name}\"{Spelling.Hint(name, Resources.Names(typeof(Figure)))}");
            return null;
        }
        var look = ReadLook(element, file, spot, [.. nodeWords, .. Placement.Words, "like"]);
        Node made = null;
        foreach (var place in Placement.All(element, file))
        {
            made = MakeNode(element, file, spot with { Look = look }, place);
            figure.Stand(made, look.outline);
        }
        return made;
    }

    /// <summary>What stands in a group becomes part of the surrounding node's picture.</summary>
    Node ReadGroup(XElement element, Markup file, Spot spot)
    {
        var look = ReadLook(element, file, spot, Placement.Words);
        Node made = null;
        foreach (var place in Placement.All(element, file)) made = Content(element, file, spot with { Place = spot.Place * place, Look = look }) ?? made;
        return made;
    }

    /// <summary>A shape with a name or with something in it is a node of its own; the others melt into the picture of theirs.</summary>
    Node ReadShape(XElement element, Type kind, Markup file, Spot spot)
    {
        var shape = (Shape)Activator.CreateInstance(kind);
        var members = Members.Of(kind);
        bool stands = element.HasElements || element.Attributes().Any(a => nodeWords.Contains(a.Name.LocalName));
        var look = ReadLook(element, file, spot, [.. nodeWords, .. Placement.Words, .. serviceWords, .. members.Names]);
        foreach (var attribute in element.Attributes())
            if (members[attribute.Name.LocalName] is { } member)
                FieldReader.Try(attribute, file, () => fields.Set(shape, member, file.Text(attribute), attribute, file, spot.Node));

        Node made = null;
        foreach (var place in Placement.All(element, file))
        {
            if (stands) made = MakeNode(element, file, spot with { Look = look }, place, shape);
            else
            {
                spot.Picture.Add(shape, look, (spot.Place * place).Matrix);
                if (!element.Attributes().Any(a => serviceWords.Contains(a.Name.LocalName))) continue;
                var body = new Node(element.Name.LocalName, spot.Node) { source = file.Where(element) };
                (spot.Place * place).Apply(body);
                Serve(element, file, shape, body);
            }
        }
        return made;
    }

    Node MakeNode(XElement element, Markup file, Spot spot, Placement place, Shape shape = null)
    {
        var node = new Node(element.Name.LocalName, spot.Node) { source = file.Where(element) };
        (spot.Place * place).Apply(node);
        SetWords(node, element, file);
        var picture = new Modeller();
        if (shape != null)
        {
            picture.Add(shape, spot.Look, Placement.None.Matrix);
            Serve(element, file, shape, node);
        }
        Content(element, file, new Spot(node, picture, Placement.None, spot.Look));
        Show(picture, node);
        return node;
    }

    static void SetWords(Node node, XElement element, Markup file)
    {
        foreach (var attribute in element.Attributes())
            FieldReader.Try(attribute, file, () =>
            {
                string text = file.Text(attribute);
                switch (attribute.Name.LocalName)
                {
                    case "name": node.name = text; break;
                    case "tag": node.tag = text; break;
                    case "layer": node.layer = (int)Values.Read(text, typeof(int)); break;
                    case "active": node.Active = (bool)Values.Read(text, typeof(bool)); break;
                    case "kept": node.kept = (bool)Values.Read(text, typeof(bool)); break;
                }
            });
    }

    /// <summary>Colours and materials hold for all that stands within. Reports attributes that nobody knows.</summary>
    Look ReadLook(XElement element, Markup file, Spot spot, string[] known)
    {
        object look = spot.Look;
        foreach (var attribute in element.Attributes())
        {
            string name = attribute.Name.LocalName;
            if (looks[name] is { } member) FieldReader.Try(attribute, file, () => fields.Set(look, member, file.Text(attribute), attribute, file, spot.Node));
            else if (!known.Contains(name)) file.Report(attribute, $"A {element.Name} has no \"{name}\"{Spelling.Hint(name, known.Concat(looks.Names))}");
        }
        return (Look)look;
    }

    /// <summary>Lets a shape be hit, walked on, or walked around.</summary>
    static void Serve(XElement element, Markup file, Shape shape, Node node)
    {
        if (Asks("collide")) shape.AddCollider(node);
        if (Asks("walk"))
        {
            if (shape.Floor is { } floor) ((NavMesh)node.Add(typeof(NavMesh))).outline = floor;
            else file.Report(element, $"One cannot walk on a {element.Name}");
        }
        if (Asks("obstacle"))
        {
            var bounds = shape.Mesh().bounds;
            var obstacle = node.Add<NavObstacle>();
            (obstacle.center, obstacle.size, obstacle.round) = (bounds.Center, bounds.Size, shape is Prism { sides: > 4 } or Ball or Lathe);
        }

        bool Asks(string service)
        {
            bool yes = false;
            if (element.Attribute(service) is { } attribute) FieldReader.Try(attribute, file, () => yes = (bool)Values.Read(file.Text(attribute), typeof(bool)));
            return yes;
        }
    }

    /// <summary>Gives a picture to its node's renderer, which may have been written down with materials of its own.</summary>
    static void Show(Modeller picture, Node node)
    {
        if (picture.IsEmpty) return;
        picture.Mesh.FindBounds();
        node ??= new Node("Scenery");
        var renderer = node.GetOrAdd<Renderer>();
        renderer.mesh = picture.Mesh;
        var given = renderer.SharedMaterials;
        renderer.Share(picture.Materials.Select((name, i) => i < given.Count ? given[i] : Resources.Find<Material>(name)).ToList());
    }

    void ReadPalette(XElement element, Markup file)
    {
        foreach (var attribute in element.Attributes())
            FieldReader.Try(attribute, file, () => file.palette[attribute.Name.LocalName] = Values.Colour(file.Text(attribute), file.palette));
    }

    // ---- other files, templates

    void Include(XElement element, Markup file, Spot spot)
    {
        string path = Word(element, "file", file);
        if (Resources.Files.At(path) is not { } included)
        {
            file.Report(element, $"There is no file \"{path}\"{Spelling.Hint(path, Resources.Files.Paths)}");
            return;
        }
        var inner = new Markup(included.path, file);
        foreach (var attribute in element.Attributes())
            if (attribute.Name != "file") inner.Give(attribute.Name.LocalName, file.Text(attribute));
        FieldReader.Try(element, file, () => Content(Markup.Parse(included), inner, spot));
        foreach (string name in inner.Unused) file.Report(element, $"{path} asks for no \"{name}\"");
    }

    /// <summary>What stands in a template, with what the copy changes: its place, values marked {name}, and settings of its components.</summary>
    Node Copy(XElement element, Markup file, Spot spot)
    {
        string name = Word(element, "of", file);
        if ((file.templates.GetValueOrDefault(name) ?? Resources.Find<Template>(name, false)) is not { } template)
        {
            file.Report(element, $"There is no template \"{name}\"{Spelling.Hint(name, file.templates.Keys.Concat(Resources.Names(typeof(Template))))}");
            return null;
        }
        Node made = null;
        foreach (var place in Placement.All(element, file))
        {
            var inner = new Markup(template.Path, file, false);
            foreach (var attribute in element.Attributes())
                if (attribute.Name != "of" && !nodeWords.Contains(attribute.Name.LocalName) && !Placement.Words.Contains(attribute.Name.LocalName))
                    inner.Give(attribute.Name.LocalName, file.Text(attribute));
            var node = Content(template.Element, inner, spot with { Place = spot.Place * place });
            if (made == null)
                foreach (string unused in inner.Unused) file.Report(element, $"The template \"{name}\" asks for no \"{unused}\"");
            if (node == null) continue;
            SetWords(node, element, file);
            Change(element, file, node, spot.Look);
            made = node;
        }
        return made;
    }

    /// <summary>Inside a copy, components that the template has are set anew; "change" reaches the nodes below.</summary>
    void Change(XElement element, Markup file, Node node, Look look)
    {
        var picture = new Modeller();
        foreach (var child in element.Elements())
        {
            if (child.Name == "change") ChangeBelow(child, file, node, look);
            else if (char.IsUpper(child.Name.LocalName[0]) && FindType(child, file) is { } type && node.Get(type) is { } there) fields.Fill(there, child, file, node);
            else Element(child, file, new Spot(node, picture, Placement.None, look));
        }
        if (!picture.IsEmpty) Show(picture, node.Get<Renderer>() == null ? node : new Node("Added", node));
    }

    void ChangeBelow(XElement element, Markup file, Node node, Look look)
    {
        string path = Word(element, "node", file);
        if (node.Find(path) is not { } below)
        {
            file.Report(element, FieldReader.Missing(node, path));
            return;
        }
        var place = Placement.All(element, file).First();
        if (element.Attribute("at") != null) below.LocalPosition = place.At;
        if (element.Attribute("turn") != null) below.LocalRotation = place.Turn;
        if (element.Attribute("scale") != null) below.LocalScale = place.Scale;
        SetWords(below, element, file);
        Change(element, file, below, look);
    }

    // ---- components

    void ReadComponent(XElement element, Markup file, Node node)
    {
        if (FindType(element, file) is not { } type) return;
        if (node == null) file.Report(element, $"{type.Name} stands in no node");
        else FieldReader.Try(element, file, () => fields.Fill(node.Add(type), element, file, node));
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
}
