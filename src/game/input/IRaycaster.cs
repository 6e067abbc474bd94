namespace Clv;

/// <summary>Finds the object at a point: in the scene, on the screen layer or on a canvas.</summary>
public interface IRaycaster
{
    /// <summary>Raycasters of a higher order are asked first.</summary>
    int raycastOrder { get; }
    /// <summary>Whether to skip this raycaster.</summary>
    bool raycastPass { get; }
    bool Raycast(Vector2 viewportPoint, MultiRaycastHit hit);
}
