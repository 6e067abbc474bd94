namespace Clv;

/// <summary>While the shuttle is in this volume, the player character can walk further away from it than usual: anywhere in this volume and in <see cref="subColliders"/>.</summary>
public class DistilleryShuttleMarkerHint : VexelBehavior
{
    public Collider[] subColliders = [];

    public bool Useable(Vector3 p) => myCollider.Bounds.Contains(DistilleryShuttle.main.node.Position)
        && (myCollider.Bounds.Contains(p) || Array.Exists(subColliders, c => c.Bounds.Contains(p)));
}
