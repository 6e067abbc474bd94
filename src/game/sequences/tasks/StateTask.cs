namespace Clv;

/// <summary><c>Enable or Disable node [component]</c>: activates or deactivates a node, or enables or disables only one of its components.</summary>
public class StateTask(int mode) : BlockingTask
{
    /// <summary>Nodes that scripts have deactivated, and nodes with the tag "Inactive". Only this task finds them by their path.</summary>
    public static List<Node> deactivated = [];

    public int mode = mode;

    public override void Dispatch()
    {
        if (args.Count == 0)
        {
            ReportError("game object name must be specified: ");
            return;
        }
        var node = deactivated.Find(inactive => inactive.Exists() && inactive.Path[1..] == args[0]) ?? Find(0, "could not find game object: ");
        if (node == null) return;
        bool isOn = mode == 1;
        if (isOn) deactivated.Remove(node);
        if (args.Count == 2)
        {
            if (TypeRegistry.Find(args[1]) is not { } type || node.Get(type) is not { } component)
            {
                ReportError("could not find specified component on game object: ");
                return;
            }
            component.enabled = isOn;
        }
        else
        {
            node.IsActive = isOn;
            if (!isOn && args.Count == 1) deactivated.Add(node);
        }
        Complete();
    }
}
