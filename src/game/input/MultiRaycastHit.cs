namespace Clv;

public enum RaycastSource { None, Screen, Canvas, Scene }

/// <summary>The object at a point, and the node that receives its events.</summary>
public sealed class MultiRaycastHit
{
    public Vector3 point;
    public float depth;
    public RaycastSource source;
    public Node gameObject;
    public Node eventReceiver;
    public IRaycaster raycaster;

    internal void Clear()
    {
        point = default;
        depth = 0;
        source = RaycastSource.None;
        gameObject = eventReceiver = null;
        raycaster = null;
    }

    /// <summary>Sends an event to the receiver. Objects on a canvas have events of their own.</summary>
    public void Send(string message)
    {
        if (source != RaycastSource.Canvas) eventReceiver.OrNull()?.Send(message);
    }
}
