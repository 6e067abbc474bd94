namespace Clv;

/// <summary>Keeps its node on a line, beside what it follows.</summary>
public class CameraRail : VexelBehavior
{
    /// <summary>The line goes through this node, along its forward.</summary>
    public Node direction;
    public Node target;

    public void CascadeUpdate()
    {
        Vector3 from = direction.Position, along = direction.Forward;
        node.Position = from + along * Vector3.Dot(along, target.Position - from);
    }
}
