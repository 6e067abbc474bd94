namespace Clv;

public enum RaycastSource { None, Screen, Canvas, Scene }

/// <summary>What lies under the pointer, and who hears about it.</summary>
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

    /// <summary>Tells whoever answers for this hit. What stands on a canvas has its own events.</summary>
    public void Tell(string message)
    {
        if (source != RaycastSource.Canvas) eventReceiver.OrNull()?.Send(message);
    }
}
