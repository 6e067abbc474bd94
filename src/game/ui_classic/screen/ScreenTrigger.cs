namespace Clv;

/// <summary>A rectangle of the screen that the pointer can hit.</summary>
public class ScreenTrigger : VexelBehavior, IComparable<ScreenTrigger>
{
    /// <summary>The enabled triggers, in the order in which they were enabled.</summary>
    internal static readonly LinkedList<ScreenTrigger> all = [];
    public static int count => all.Count;

    /// <summary>Corners relative to the node's position, before its scale.</summary>
    public Vector2 min = new(-1), max = new(1);
    /// <summary>Receives the pointer's events instead of the trigger's own node.</summary>
    public Node receiver;
    LinkedListNode<ScreenTrigger> listNode;

    public static void Clear() => all.Clear();

    protected override void OnEnabled() => listNode = all.AddLast(this);

    protected override void OnDisabled()
    {
        if (listNode?.List == all) all.Remove(listNode);
    }

    /// <summary>Sorts the nearest one first.</summary>
    public int CompareTo(ScreenTrigger other) => node.Position.Z.CompareTo(other.node.Position.Z);

    Vector2 Scale => new(node.LocalScale.X, node.LocalScale.Y);

    public virtual bool Intersects(Vector3 p, Camera camera = null)
    {
        var origin = new Vector2(node.Position.X, node.Position.Y);
        Vector2 lowerLeft = origin + min * Scale, upperRight = origin + max * Scale;
        return p.X >= lowerLeft.X && p.X <= upperRight.X && p.Y >= lowerLeft.Y && p.Y <= upperRight.Y;
    }

    public virtual Vector2 GetSize() => (max - min) * Scale;
}
