using System.Reflection;
using Engine.Characters;
using Engine.Shapes;

namespace Engine;

/// <summary>Where elements are being read: the parent node, the mesh that collects its unnamed shapes, the transform within that mesh, and the inherited style.</summary>
sealed record BuildContext(Node Node, MeshBuilder Picture, LocalTransform Place, ShapeStyle Look);

/// <summary>Turns elements into nodes, shapes and components. Reports what it does not understand, and continues.</summary>
sealed partial class SceneReader
{
    static readonly string[] elements = ["node", "group", "palette", "include", "template", "copy", "character"];
    static readonly string[] nodeWords = ["name", "tag", "layer", "active", "persistent"];
    static readonly string[] serviceWords = ["collide", "walk", "area", "obstacle"];
    static readonly Members looks = Members.Of(typeof(ShapeStyle));
    readonly FieldReader fields = new();

    /// <summary>Attributes of the root element replace placeholders such as {name} in the scene.</summary>
    public void ReadScene(Entry scene)
    {
        foreach (var attribute in scene.Attributes) scene.File.Give(attribute);
        Read(scene, null);
    }

    /// <summary>Builds what is in an element and returns the last node. References are resolved once all of it exists.</summary>
    public Node Read(Entry entry, Node parent)
    {
        var picture = new MeshBuilder();
        var node = ReadContent(entry, new BuildContext(parent, picture, LocalTransform.None, new ShapeStyle()));
        if (!picture.IsEmpty) picture.AddTo(parent ?? new Node("Scenery"));
        fields.Resolve();
        return node;
    }

    /// <summary>Reads shapes into a mesh without creating nodes.</summary>
    public Mesh ReadMesh(Entry entry)
    {
        var picture = new MeshBuilder();
        foreach (var child in entry.Children)
            if (child.HasChildren && child.Name != "group" || nodeWords.Any(child.Has) || char.IsUpper(child.Name[0])) child.Report("A mesh can only contain unnamed shapes");
            else ReadElement(child, new BuildContext(null, picture, LocalTransform.None, new ShapeStyle()));
        picture.Mesh.RecalculateBounds();
        return picture.Mesh;
    }

    Node ReadContent(Entry entry, BuildContext spot)
    {
        Node made = null;
        foreach (var child in entry.Children) made = ReadElement(child, spot) ?? made;
        return made;
    }

    Node ReadElement(Entry entry, BuildContext spot)
    {
        switch (entry.Name)
        {
            case "node": return ReadNode(entry, spot);
            case "group": return ReadGroup(entry, spot);
            case "character": return ReadCharacter(entry, spot);
            case "copy": return ReadCopy(entry, spot);
            case "include": return Include(entry, spot);
            case "template": entry.File.templates[entry.GetRequired("name")] = new Template(entry.Xml, entry.File.Path); break;
            case "palette":
                foreach (var colour in entry.Attributes) colour.Try(() => entry.File.palette[colour.Name] = Values.Colour(colour.Text, entry.File.palette));
                break;
            case var name when char.IsUpper(name[0]): ReadComponent(entry, spot.Node); break;
            case var name when Shape.Find(name) is { } kind: return ReadShape(entry, kind, spot);
            default: entry.Report($"There is no shape \"{entry.Name}\"{Spelling.Suggest(entry.Name, Shape.Names.Concat(elements))}"); break;
        }
        return null;
    }

    // ---- nodes and shapes

    Node ReadNode(Entry entry, BuildContext spot)
    {
        var look = ReadLook(entry, spot.Look, [.. nodeWords, .. LocalTransform.Words]);
        Node made = null;
        foreach (var place in LocalTransform.All(entry)) made = MakeNode(entry, spot with { Look = look }, place);
        return made;
    }

    /// <summary>Shapes in a group become part of the surrounding node's mesh.</summary>
    Node ReadGroup(Entry entry, BuildContext spot)
    {
        var look = ReadLook(entry, spot.Look, LocalTransform.Words);
        Node made = null;
        foreach (var place in LocalTransform.All(entry)) made = ReadContent(entry, spot with { Place = spot.Place * place, Look = look }) ?? made;
        return made;
    }

    /// <summary>Builds a character from a folder "Characters". It is found by the node's name, unless "like" gives another one.</summary>
    Node ReadCharacter(Entry entry, BuildContext spot)
    {
        string name = entry.GetRequired(entry.Has("like") ? "like" : "name");
        if (Resources.Find<CharacterModel>(name, false) is not { } figure)
        {
            entry.Report($"There is no character \"{name}\"{Spelling.Suggest(name, Resources.Names(typeof(CharacterModel)))}");
            return null;
        }
        var look = ReadLook(entry, spot.Look, [.. nodeWords, .. LocalTransform.Words, "like"]);
        Node made = null;
        foreach (var place in LocalTransform.All(entry))
        {
            made = MakeNode(entry, spot with { Look = look }, place);
            figure.AddTo(made, look.outline);
        }
        return made;
    }

    /// <summary>A shape that has a name or contains something becomes a node. All others are merged into the mesh of their node.</summary>
    Node ReadShape(Entry entry, Type kind, BuildContext spot)
    {
        var shape = (Shape)Activator.CreateInstance(kind);
        var members = Members.Of(kind);
        var look = ReadLook(entry, spot.Look, [.. nodeWords, .. LocalTransform.Words, .. serviceWords, .. members.Names]);
        foreach (var attribute in entry.Attributes)
            if (members[attribute.Name] is { } member) attribute.Try(() => fields.Set(shape, member, attribute, spot.Node));

        bool stands = entry.HasChildren || nodeWords.Any(entry.Has), serves = serviceWords.Any(entry.Has);
        Node made = null;
        foreach (var place in LocalTransform.All(entry))
        {
            if (stands) made = MakeNode(entry, spot with { Look = look }, place, shape);
            else
            {
                spot.Picture.Add(shape, look, (spot.Place * place).Matrix);
                if (serves) Serve(entry, shape, NewNode(entry, spot, place));
            }
        }
        return made;
    }

    Node MakeNode(Entry entry, BuildContext spot, LocalTransform place, Shape shape = null)
    {
        var node = NewNode(entry, spot, place);
        SetWords(node, entry);
        var picture = new MeshBuilder();
        if (shape != null)
        {
            picture.Add(shape, spot.Look, LocalTransform.None.Matrix);
            Serve(entry, shape, node);
        }
        ReadContent(entry, new BuildContext(node, picture, LocalTransform.None, spot.Look));
        picture.AddTo(node);
        return node;
    }

    static Node NewNode(Entry entry, BuildContext spot, LocalTransform place)
    {
        var node = new Node(entry.Name, spot.Node) { source = entry.Where };
        (spot.Place * place).Apply(node);
        return node;
    }

    static void SetWords(Node node, Entry entry)
    {
        node.name = entry.Read("name", node.name);
        node.tag = entry.Read("tag", node.tag);
        node.layer = entry.Read("layer", node.layer);
        node.Active = entry.Read("active", node.Active);
        node.persistent = entry.Read("persistent", node.persistent);
    }

    /// <summary>Adds a collider, an obstacle or walkable ground to a shape.</summary>
    static void Serve(Entry entry, Shape shape, Node node)
    {
        if (entry.Read("collide", false)) shape.AddCollider(node);
        if (entry.Read("obstacle", false)) shape.AddObstacle(node);
        if (!entry.Read("walk", false)) return;
        foreach (var floor in shape.WalkableFaces) node.Add(new NavMesh { outline = floor, area = entry.Read("area", 1) });
        if (!shape.WalkableFaces.Any()) entry.Report($"There is no walkable surface on a {entry.Name}");
    }

    /// <summary>Reads colours and materials, which also apply to everything inside the element. Reports unknown attributes.</summary>
    ShapeStyle ReadLook(Entry entry, ShapeStyle surroundings, string[] known)
    {
        object look = surroundings;
        foreach (var attribute in entry.Attributes)
        {
            if (looks[attribute.Name] is { } member) attribute.Try(() => fields.Set(look, member, attribute, null));
            else if (!known.Contains(attribute.Name)) attribute.Report($"A {entry.Name} has no \"{attribute.Name}\"{Spelling.Suggest(attribute.Name, known.Concat(looks.Names))}");
        }
        var read = (ShapeStyle)look;
        if (entry.Has("material") && Resources.Find<Material>(read.material, false) == null)
            entry.Report($"There is no material \"{read.material}\"{Spelling.Suggest(read.material, Resources.Names(typeof(Material)))}");
        return read;
    }

    // ---- components

    void ReadComponent(Entry entry, Node node)
    {
        if (FindType(entry) is not { } type) return;
        if (node == null) entry.Report($"{type.Name} has to be inside a node");
        else entry.Try(() => fields.SetFields(node.Add(type), entry, node));
    }

    static Type FindType(Entry entry)
    {
        try
        {
            if (TypeRegistry.Find(entry.Name) is { } type) return type;
            var names = TypeRegistry.All.Where(t => t.IsSubclassOf(typeof(Component)) && !t.IsAbstract).Select(t => t.Name);
            entry.Report($"There is no component \"{entry.Name}\"{Spelling.Suggest(entry.Name, names)}");
        }
        catch (AmbiguousMatchException failure)
        {
            entry.Report(failure.Message);
        }
        return null;
    }
}
