namespace Clv;

/// <summary>Something that can say what it shows under a point: the scene, the screen layer, a canvas.</summary>
public interface IRaycaster
{
    /// <summary>Higher ones are asked first.</summary>
    int raycastOrder { get; }
    bool raycastPass { get; }
    bool Raycast(Vector2 viewportPoint, MultiRaycastHit hit);
}
