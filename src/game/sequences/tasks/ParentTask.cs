namespace Clv;

/// <summary><c>Parent node other</c>: changes the node's parent, or removes it with "$World". The node keeps its position and rotation in the world.</summary>
public class ParentTask : BlockingTask
{
    public override void Dispatch()
    {
        if (args.Count != 2)
        {
            ReportError("both game object and parent must be specified: ");
            return;
        }
        if (Find(0, "game object not found: ") is not { } node) return;
        Node parent = null;
        if (args[1] != "$World" && (parent = Find(1, "parent not found: ")) == null) return;
        node.SetParent(parent);
        Complete();
    }
}
