/*
 * Walks XML elements and builds nodes, components and merged meshes from them. Read starts with an
 * empty MeshBuilder and passes a BuildContext down through ReadContent to ReadElement, which picks
 * a handler by element name; handlers of elements with content call ReadContent again. Unnamed
 * shapes collect in the context's builder, and the method that created the builder turns it into a
 * mesh once the content has been read. ReadMesh uses the same path without a node. References wait
 * in the shared FieldReader until Read has built everything.
 */
using System.Reflection;
using Engine.Characters;
using Engine.Shapes;

namespace Engine;

/// <summary>Where elements are being read: the parent node, the mesh that collects its unnamed shapes, the transform within that mesh, and the inherited style.</summary>
sealed record BuildContext(Node Node, MeshBuilder Builder, LocalTransform Transform, ShapeStyle Style);

/// <summary>Turns elements into nodes, shapes and components. Reports what it does not understand, and continues.</summary>
sealed partial class SceneReader
{
    /// <summary>
    /// Used only for spelling suggestions. The switch in ReadElement decides what is understood, so
    /// a new case there needs its name here too.
    /// </summary>
    static readonly string[] elements = ["node", "group", "palette", "include", "template", "copy", "character"];
    /// <summary>
    /// One of these on a shape makes it a node of its own. In a copy they apply to the built node
    /// and are not passed on as placeholder values.
    /// </summary>
    static readonly string[] nodeAttributes = ["name", "tag", "layer", "active", "persistent"];
    static readonly string[] physicsAttributes = ["collide", "walk", "area", "obstacle"];
    static readonly Members styleMembers = Members.Get(typeof(ShapeStyle));
    /// <summary>
    /// One instance for the whole reader, so that the call at the end of Read covers references
    /// from every depth.
    /// </summary>
    readonly FieldReader fields = new();

    /// <summary>Attributes of the root element replace placeholders such as {name} in the scene.</summary>
    public void ReadScene(Entry scene)
    {
        // The arguments have to be set before the children are read, because placeholders in them
        // take their values from here.
        foreach (var attribute in scene.Attributes) scene.File.SetArgument(attribute);
        Read(scene, null);
    }

    /// <summary>Builds what is in an element and returns the last node. References are resolved once all of it exists.</summary>
    public Node Read(Entry entry, Node parent)
    {
        var builder = new MeshBuilder();
        var node = ReadContent(entry, new BuildContext(parent, builder, LocalTransform.None, new ShapeStyle()));
        // Shapes outside any node need one to carry their mesh. With no parent, "Scenery" is
        // created, but only if there are such shapes.
        if (!builder.IsEmpty) builder.AddTo(parent ?? new Node("Scenery"));
        // Has to come last: a reference may name a node that stands further down in the file.
        fields.ResolveReferences();
        return node;
    }

    /// <summary>Reads shapes into a mesh without creating nodes.</summary>
    public Mesh ReadMesh(Entry entry)
    {
        var builder = new MeshBuilder();
        // There is no node here to hold anything, so whatever would become a node or component is
        // refused. && binds before ||, so a group may have children but still no name.
        foreach (var child in entry.Children)
            if (child.HasChildren && child.Name != "group" || nodeAttributes.Any(child.Has) || char.IsUpper(child.Name[0])) child.Report("A mesh can only contain unnamed shapes");
            else ReadElement(child, new BuildContext(null, builder, LocalTransform.None, new ShapeStyle()));
        builder.Mesh.RecalculateBounds();
        return builder.Mesh;
    }

    /// <summary>
    /// Elements that yield no node leave the result as it was: a node followed by a palette and an
    /// unnamed shape still returns that node.
    /// </summary>
    Node ReadContent(Entry entry, BuildContext context)
    {
        Node last = null;
        foreach (var child in entry.Children) last = ReadElement(child, context) ?? last;
        return last;
    }

    /// <summary>
    /// Returns null for elements that create no node to hand back, such as palettes, components and
    /// merged shapes. Capitalised names are taken as components before shapes are looked up.
    /// </summary>
    Node ReadElement(Entry entry, BuildContext context)
    {
        switch (entry.Name)
        {
            case "node": return ReadNode(entry, context);
            case "group": return ReadGroup(entry, context);
            case "character": return ReadCharacter(entry, context);
            case "copy": return ReadCopy(entry, context);
            case "include": return Include(entry, context);
            // Only stores the XML; nothing is built until a copy asks for it. A template in the
            // same file therefore has to stand before its copies, and a second one of the same
            // name replaces the first.
            case "template": entry.File.Templates[entry.GetRequired("name")] = new Template(entry.Xml, entry.File.Path); break;
            case "palette":
                // Each colour joins the palette that the next one is parsed with, so after
                // lamp="#ffd166" a later glow="lamp 0.5" works.
                foreach (var colour in entry.Attributes) colour.TryRun(() => entry.File.Palette[colour.Name] = Values.ParseColour(colour.Text, entry.File.Palette));
                break;
            case var name when char.IsUpper(name[0]): ReadComponent(entry, context.Node); break;
            case var name when Shape.Find(name) is { } shapeType: return ReadShape(entry, shapeType, context);
            default: entry.Report($"There is no shape \"{entry.Name}\"{Spelling.Suggest(entry.Name, Shape.Names.Concat(elements))}"); break;
        }
        return null;
    }

    // ---- nodes and shapes

    Node ReadNode(Entry entry, BuildContext context)
    {
        // Read once before the loop, so a wrong attribute is reported once, however many
        // transforms follow.
        var style = ReadStyle(entry, context.Style, [.. nodeAttributes, .. LocalTransform.AttributeNames]);
        Node last = null;
        foreach (var transform in LocalTransform.ReadAll(entry)) last = BuildNode(entry, context with { Style = style }, transform);
        return last;
    }

    /// <summary>A group has no node of its own: its unnamed shapes become part of the surrounding node's mesh.</summary>
    Node ReadGroup(Entry entry, BuildContext context)
    {
        var style = ReadStyle(entry, context.Style, LocalTransform.AttributeNames);
        Node last = null;
        // The transform is multiplied into the context instead of being given to a node, so nested
        // groups add up until a shape or node uses the result.
        foreach (var transform in LocalTransform.ReadAll(entry)) last = ReadContent(entry, context with { Transform = context.Transform * transform, Style = style }) ?? last;
        return last;
    }

    /// <summary>Builds a character from a folder "Characters". It is found by the node's name, unless "like" gives another one.</summary>
    Node ReadCharacter(Entry entry, BuildContext context)
    {
        // With both attributes, "like" selects the model and "name" only names the node.
        string name = entry.GetRequired(entry.Has("like") ? "like" : "name");
        // Not required here, because the report below already names the place in the file.
        if (Resources.Find<CharacterModel>(name, false) is not { } model)
        {
            entry.Report($"There is no character \"{name}\"{Spelling.Suggest(name, Resources.GetNames(typeof(CharacterModel)))}");
            return null;
        }
        var style = ReadStyle(entry, context.Style, [.. nodeAttributes, .. LocalTransform.AttributeNames, "like"]);
        Node last = null;
        foreach (var transform in LocalTransform.ReadAll(entry))
        {
            last = BuildNode(entry, context with { Style = style }, transform);
            model.AddTo(last, style.outline);
        }
        return last;
    }

    /// <summary>A shape that has a name or another attribute of nodes, or contains elements, becomes a node. All others are merged into the mesh of their node.</summary>
    Node ReadShape(Entry entry, Type shapeType, BuildContext context)
    {
        var shape = (Shape)Activator.CreateInstance(shapeType);
        var members = Members.Get(shapeType);
        var style = ReadStyle(entry, context.Style, [.. nodeAttributes, .. LocalTransform.AttributeNames, .. physicsAttributes, .. members.Names]);
        // Unknown attributes were reported by ReadStyle, so others are skipped silently. A name
        // that both the style and the shape have sets both.
        foreach (var attribute in entry.Attributes)
            if (members[attribute.Name] is { } member) attribute.TryRun(() => fields.Set(shape, member, attribute, context.Node));

        bool isNode = entry.HasChildren || nodeAttributes.Any(entry.Has), hasPhysics = physicsAttributes.Any(entry.Has);
        Node last = null;
        foreach (var transform in LocalTransform.ReadAll(entry))
        {
            if (isNode) last = BuildNode(entry, context with { Style = style }, transform, shape);
            else
            {
                context.Builder.Add(shape, style, (context.Transform * transform).Matrix);
                // The merged shape has no node, so a bare one is created to carry its physics. It
                // is not returned as the last node.
                if (hasPhysics) AddPhysics(entry, shape, CreateNode(entry, context, transform));
            }
        }
        return last;
    }

    /// <summary>
    /// The shape's own geometry and the unnamed shapes inside the element share one builder, which
    /// is added last so that the node gets a single mesh.
    /// </summary>
    Node BuildNode(Entry entry, BuildContext context, LocalTransform transform, Shape shape = null)
    {
        var node = CreateNode(entry, context, transform);
        SetNodeAttributes(node, entry);
        var builder = new MeshBuilder();
        if (shape != null)
        {
            // The node itself carries the transform, so its mesh starts again from none. A group
            // at "2 0 0" inside a node at "5 0 0" puts its shapes at 2 within the mesh, not at 7.
            builder.Add(shape, context.Style, LocalTransform.None.Matrix);
            AddPhysics(entry, shape, node);
        }
        ReadContent(entry, new BuildContext(node, builder, LocalTransform.None, context.Style));
        builder.AddTo(node);
        return node;
    }

    /// <summary>
    /// Includes the transform of surrounding groups: without turn or scale, a node at "1 0 0" in a
    /// group at "5 0 0" gets the position 6 0 0. The name is the element's until SetNodeAttributes
    /// changes it.
    /// </summary>
    static Node CreateNode(Entry entry, BuildContext context, LocalTransform transform)
    {
        var node = new Node(entry.Name, context.Node) { source = entry.Location };
        (context.Transform * transform).Apply(node);
        return node;
    }

    /// <summary>
    /// The present values serve as defaults, so missing attributes change nothing. Copies rely on
    /// this when they run it again on a finished node.
    /// </summary>
    static void SetNodeAttributes(Node node, Entry entry)
    {
        node.name = entry.Read("name", node.name);
        node.tag = entry.Read("tag", node.tag);
        node.layer = entry.Read("layer", node.layer);
        node.IsActive = entry.Read("active", node.IsActive);
        node.persistent = entry.Read("persistent", node.persistent);
    }

    /// <summary>Adds a collider, an obstacle and walkable ground to a shape, as its attributes say.</summary>
    static void AddPhysics(Entry entry, Shape shape, Node node)
    {
        if (entry.Read("collide", false)) shape.AddCollider(node);
        if (entry.Read("obstacle", false)) shape.AddObstacle(node);
        // "area" is read only below, so it has no effect on ground without "walk".
        if (!entry.Read("walk", false)) return;
        foreach (var floor in shape.WalkableFaces) node.Add(new NavMesh { outline = floor, area = entry.Read("area", 1) });
        if (!shape.WalkableFaces.Any()) entry.Report($"There is no walkable surface on a {entry.Name}");
    }

    /// <summary>Reads colours and materials, which also apply to everything inside the element. Reports unknown attributes.</summary>
    ShapeStyle ReadStyle(Entry entry, ShapeStyle inheritedStyle, string[] allowedAttributes)
    {
        // Boxing makes the copy that fields.Set changes, so siblings still inherit the unchanged
        // style. This holds only while ShapeStyle is a struct.
        object style = inheritedStyle;
        foreach (var attribute in entry.Attributes)
        {
            if (styleMembers[attribute.Name] is { } member) attribute.TryRun(() => fields.Set(style, member, attribute, null));
            else if (!allowedAttributes.Contains(attribute.Name)) attribute.Report($"A {entry.Name} has no \"{attribute.Name}\"{Spelling.Suggest(attribute.Name, allowedAttributes.Concat(styleMembers.Names))}");
        }
        var result = (ShapeStyle)style;
        // Checked only where the attribute is written, so that elements inheriting a wrong name do
        // not report it again.
        if (entry.Has("material") && Resources.Find<Material>(result.material, false) == null)
            entry.Report($"There is no material \"{result.material}\"{Spelling.Suggest(result.material, Resources.GetNames(typeof(Material)))}");
        return result;
    }

    // ---- components

    void ReadComponent(Entry entry, Node node)
    {
        if (FindType(entry) is not { } type) return;
        // The node is null at the top level of a scene and inside a group of a mesh.
        if (node == null) entry.Report($"{type.Name} has to be inside a node");
        else entry.TryRun(() => fields.SetFields(node.Add(type), entry, node));
    }

    /// <summary>
    /// Returns null after reporting an unknown or ambiguous name, so callers need no message of
    /// their own.
    /// </summary>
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
