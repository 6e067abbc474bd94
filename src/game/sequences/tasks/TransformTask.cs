namespace Clv;

/// <summary><c>Transform node frame [&amp;x,y,z,degrees]</c>: moves a node to the origin of another node, of its parent ("$Local") or of the world ("$Global"), or keeps its current position ("$Relative"). Then adds the given offset and rotation.</summary>
public class TransformTask : BlockingTask
{
    public override void Dispatch()
    {
        if (args.Count < 2)
        {
            ReportError(args.Count == 0 ? "game object must be specified: " : "endpoint must be specified: ");
            return;
        }
        if (Find(0, "could not find game object: ") is not { } node) return;
        var parent = node.Parent;
        var referenceNode = args[1] switch
        {
            "$Local" or "$Relative" => parent,
            "$Global" => null,
            _ => Find(1, "could not find endpoint: "),
        };
        if (referenceNode == null && args[1] is not ("$Local" or "$Relative" or "$Global")) return;
        if (args[1] != "$Relative")
        {
            node.SetParent(referenceNode);
            TransformUtils.Identity(node);
        }
        if (args.Count > 2 && BlockingManager.IsPlacement(args[2]))
        {
            if (BlockingManager.ParsePlacement(args[2]) is not { } placement)
            {
                ReportError("could not parse placement: ");
                return;
            }
            node.LocalPosition += placement.position;
            node.LocalRotation = placement.rotation * node.LocalRotation;
        }
        node.SetParent(parent);
        Complete();
    }
}
