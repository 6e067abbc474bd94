namespace Clv;

/// <summary>Moves a node along with the house. For nodes that tabs follow, because shaders only move meshes.</summary>
[Order(5)]
public class RestaurantSwayTransform : VexelBehavior
{
    /// <summary>Optional node to follow. Without it, the initial position in the house is used.</summary>
    public Node reference;
    public Vector3 initialPosition;
    public Quaternion initialRotation = Quaternion.Identity;

    protected override void Create()
    {
        if (!reference.Exists()) (initialPosition, initialRotation) = (node.Position, node.Rotation);
    }

    protected override void Update()
    {
        var (restPosition, restRotation) = reference.Exists() ? (reference.Position, reference.Rotation) : (initialPosition, initialRotation);
        RestaurantSway.main.TransformAt(restPosition, out var position, out var swayRotation);
        node.SetPositionAndRotation(position, swayRotation * restRotation);
    }
}
