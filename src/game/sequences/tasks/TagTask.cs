/*
 * Overwrites a node's tag, and leaves it alone unless there are exactly two arguments and the
 * first names a node.
 */
namespace Clv;

/// <summary><c>Tag node tag</c>: changes the node's tag.</summary>
public class TagTask : BlockingTask
{
    public override void Dispatch()
    {
        if (args.Count != 2)
        {
            ReportError("game object name and tag not specified: ");
            return;
        }
        if (Find(0, "could not find game object: ") is not { } node) return;
        node.tag = args[1];
        Complete();
    }
}
