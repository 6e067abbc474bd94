namespace Clv;

/// <summary>While the cart is in here, one may walk further from it than usual: to wherever this reaches.</summary>
public class DistilleryShuttleMarkerHint : VexelBehavior
{
    public Collider[] subColliders = [];

    public bool Useable(Vector3 p) => myCollider.Bounds.Contains(DistilleryShuttle.main.node.Position)
        && (myCollider.Bounds.Contains(p) || Array.Exists(subColliders, c => c.Bounds.Contains(p)));
}
