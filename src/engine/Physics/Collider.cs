using System.Numerics;

namespace Engine;

/// <summary>A volume that rays hit and that reports contacts. Volumes that only sense stand on layer 2.</summary>
public abstract class Collider : Component
{
    internal int number;

    /// <summary>Lets bodies through and reports "trigger" contacts instead of collisions.</summary>
    public bool trigger;

    /// <summary>The box around it in the world.</summary>
    public abstract Bounds Bounds { get; }
    public abstract bool Contains(Vector3 point);
    public abstract Vector3 ClosestPoint(Vector3 point);
    /// <summary>A ray against this one collider.</summary>
    public bool Raycast(Ray ray, out RayHit hit, float length = float.PositiveInfinity) => Physics.RayOne(this, ray, out hit, length);

    /// <summary>Where a ray with a unit direction enters, with the outward normal; not at all when it starts inside.</summary>
    internal abstract bool Cast(in Ray ray, out float distance, out Vector3 normal);
    /// <summary>The convex pieces of which it consists.</summary>
    internal virtual int Pieces => 1;
    internal abstract Hull Piece(int index);
    /// <summary>Adds the corners, three and three, of the flat faces that may reach into a box of the world. Round things have none.</summary>
    internal virtual void Faces(in Bounds near, List<Vector3> to) { }

    /// <summary>The ray as this collider's node sees it: distances along it stay those of the world.</summary>
    private protected Ray Local(in Ray ray) => new(node.PointToLocal(ray.Origin), node.VectorToLocal(ray.Direction));
    private protected Vector3 NormalToWorld(Vector3 normal) => Vector3.TransformNormal(normal, Matrix4x4.Transpose(node.ToLocal)).Normalized();

    protected internal override void OnActivated() => Physics.Add(this);
    protected internal override void OnDeactivated() => Physics.Remove(this);
}
