namespace Engine;

/// <summary>Finds the properties that the curves of clips name, relative to the node of the <see cref="ClipPlayer"/>.</summary>
sealed class ClipBindings(Node root)
{
    readonly Dictionary<string, Property> properties = [];

    public List<Property> Properties { get; } = [];

    /// <summary>Finds a property by its path. Returns null if clips cannot change it; <paramref name="problem"/> then says why.</summary>
    public Property Find(string target, out string problem)
    {
        problem = null;
        if (!properties.TryGetValue(target, out var property))
        {
            property = CreateProperty(target, out problem);
            if (property == null) return null;
            properties[target] = property;
            Properties.Add(property);
        }
        return property;
    }

    Property CreateProperty(string target, out string problem)
    {
        problem = null;
        int dot = target.IndexOf('.', target.LastIndexOf('/') + 1);
        string path = dot < 0 ? target : target[..dot];
        var words = dot < 0 ? [] : target[(dot + 1)..].Split('.');
        var node = path is "" or "." ? root : FindNode(path);
        if (node == null)
        {
            // "Lamp.power" may also name a component of the ClipPlayer's own node.
            node = root;
            words = [path, .. words];
        }
        var property = words switch
        {
            ["at"] => new PositionProperty(node, false),
            ["move"] => new PositionProperty(node, true),
            ["turn"] => new RotationProperty(node),
            ["scale"] => new ScaleProperty(node),
            ["active"] => new ActiveProperty(node),
            ["material", var value] when node.Get<Renderer>() is { } renderer => new MaterialProperty(renderer, value),
            [var component, .. var members] when members.Length > 0 => BindMember(node, component, members, ref problem),
            _ => (Property)null,
        };
        if (property == null) problem ??= $"There is no \"{target}\" below {root.Path}{Spelling.Suggest(path[(path.LastIndexOf('/') + 1)..], root.GetSelfAndDescendants().Select(n => n.name))}";
        return property;
    }

    /// <summary>"*" stands for any child that has the rest of the path: armatures are named after their animal.</summary>
    Node FindNode(string path) => !path.StartsWith("*/") ? root.Find(path) : root.Children.Select(c => c.Find(path[2..])).FirstOrDefault(n => n != null);

    static MemberProperty BindMember(Node node, string component, string[] path, ref string problem)
    {
        object owner = node.Components.FirstOrDefault(c => HasTypeName(c.GetType(), component));
        for (int i = 0; owner != null; i++)
        {
            var members = Members.Get(owner.GetType());
            if (members[path[i]] is not { } member)
            {
                problem = $"{owner.GetType().Name} has no \"{path[i]}\"{Spelling.Suggest(path[i], members.Names)}";
                return null;
            }
            if (i < path.Length - 1) owner = member.Get(owner);
            else if (member.CanSet && MemberValues.CanHold(member.Type)) return new MemberProperty(node, owner, member);
            else
            {
                problem = $"\"{member.Name}\" of {owner.GetType().Name} cannot be changed by clips";
                return null;
            }
        }
        return null;
    }

    /// <summary>Whether a type or one of its base classes has this name.</summary>
    static bool HasTypeName(Type type, string name)
    {
        for (; type != null; type = type.BaseType)
            if (type.Name == name) return true;
        return false;
    }
}
