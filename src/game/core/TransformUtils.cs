namespace Clv;

/// <summary>Functions for nodes, such as searches and changes of single coordinates.</summary>
public static class TransformUtils
{
    /// <summary>Returns the first node that matches the query: the node itself or one of its descendants, depth first.</summary>
    public static Node FirstOrDefault(Node node, Func<Node, bool> query)
    {
        if (query(node)) return node;
        foreach (var child in node.Children)
            if (FirstOrDefault(child, query) is { } found) return found;
        return null;
    }

    public static Node FindRecursive(Node root, string name) => FirstOrDefault(root, n => n.name == name);

    /// <summary>Returns the first node whose name contains the given one, ignoring case.</summary>
    public static Node FuzzyFindRecursive(Node root, string name)
    {
        string lowerName = name.ToLowerInvariant();
        return FirstOrDefault(root, n => n.name.ToLowerInvariant().Contains(lowerName, StringComparison.Ordinal));
    }

    /// <summary>Finds a node by a path in which "*/" stands for any number of levels. The last child is searched first. A leading "/" starts at the root of the scene. Inactive nodes are not found.</summary>
    public static Node Glob(Node root, string glob)
    {
        var segments = glob.Split(["/*/", "*/"], StringSplitOptions.RemoveEmptyEntries);
        var pending = new Stack<Node>([root]);
        Node found = null;
        foreach (string segment in segments)
        {
            while (true)
            {
                if (!pending.TryPop(out var node)) return null;
                found = segment.StartsWith('/') ? Stage.Find(segment) : node.Find(segment);
                if (found is { IsActiveInScene: true }) break;
                foreach (var child in node.Children) pending.Push(child);
            }
            pending.Push(found);
        }
        return found;
    }

    public static Node GetNearest(Node target, IReadOnlyList<Node> candidates)
    {
        var nearest = candidates[0];
        float smallestDistance = float.PositiveInfinity;
        foreach (var candidate in candidates)
        {
            float distance = Vector3.Distance(candidate.Position, target.Position);
            if (distance >= smallestDistance) continue;
            nearest = candidate;
            smallestDistance = distance;
        }
        return nearest;
    }

    public static string GetPath(Node node) => node?.Path ?? "/";

    /// <summary>Turns the node towards a point in the world, then rolls it around its forward axis by this many degrees.</summary>
    public static void LookAt(Node node, Vector3 target, Vector3 worldUp, float roll)
    {
        node.LookAt(target, worldUp);
        node.RotateInWorld(node.Forward, roll);
    }

    public static void Identity(Node node)
    {
        node.LocalPosition = Vector3.Zero;
        node.LocalRotation = Quaternion.Identity;
        node.LocalScale = Vector3.One;
    }

    public static void SetPositionX(Node node, float x) => node.Position = node.Position with { X = x };
    public static void SetPositionY(Node node, float y) => node.Position = node.Position with { Y = y };
    public static void SetPositionZ(Node node, float z) => node.Position = node.Position with { Z = z };
    public static void SetPositionXY(Node node, Vector2 p) => node.Position = new Vector3(p, node.Position.Z);
    public static void SetLocalPositionX(Node node, float x) => node.LocalPosition = node.LocalPosition with { X = x };
    public static void SetLocalPositionY(Node node, float y) => node.LocalPosition = node.LocalPosition with { Y = y };
    public static void SetLocalPositionZ(Node node, float z) => node.LocalPosition = node.LocalPosition with { Z = z };
    public static void SetLocalPositionXY(Node node, Vector2 p) => node.LocalPosition = new Vector3(p, node.LocalPosition.Z);
}
