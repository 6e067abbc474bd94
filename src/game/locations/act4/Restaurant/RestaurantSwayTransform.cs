namespace Clv;

/// <summary>Goes with the house, although it is not drawn with it: signs, lamps, whatever code has to find.</summary>
[Order(5)]
public class RestaurantSwayTransform : VexelBehavior
{
    /// <summary>Somebody in the house whom it follows; without one it has its own place there.</summary>
    public Node reference;
    public Vector3 initialPosition;
    public Quaternion initialRotation = Quaternion.Identity;

    protected override void Create()
    {
        if (!reference.Exists()) (initialPosition, initialRotation) = (node.Position, node.Rotation);
    }

    protected override void Update()
    {
        var (place, turn) = reference.Exists() ? (reference.Position, reference.Rotation) : (initialPosition, initialRotation);
        RestaurantSway.main.TransformAt(place, out var position, out var swayed);
        node.SetPositionAndRotation(position, swayed * turn);
    }
}
