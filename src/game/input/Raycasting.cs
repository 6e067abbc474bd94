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
}

/// <summary>Something that can say what it shows under a point: the scene, the screen layer, a canvas.</summary>
public interface IRaycaster
{
    /// <summary>Higher ones are asked first.</summary>
    int raycastOrder { get; }
    bool raycastPass { get; }
    bool Raycast(Vector2 viewportPoint, MultiRaycastHit hit);
}
