namespace Clv;

/// <summary>Keeps its node on a line, at the point closest to the target.</summary>
public class CameraRail : VexelBehavior
{
    /// <summary>The line passes through this node along its forward direction.</summary>
    public Node direction;
    public Node target;

    public void CascadeUpdate()
    {
        Vector3 origin = direction.Position, axis = direction.Forward;
        node.Position = origin + axis * Vector3.Dot(axis, target.Position - origin);
    }
}
