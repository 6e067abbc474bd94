using System.Numerics;

namespace Engine;

/// <summary>A volume that rays hit and that reports contacts. Volumes that are only triggers belong on layer 2, which the pointer ignores.</summary>
public abstract class Collider : Component
{
    internal int number;

    /// <summary>Lets bodies through and reports "trigger" contacts instead of collisions.</summary>
    public bool trigger;

    /// <summary>The axis-aligned box around it, in world space.</summary>
    public abstract Bounds Bounds { get; }
    public abstract bool Contains(Vector3 point);
    public abstract Vector3 ClosestPoint(Vector3 point);
    /// <summary>Tests a ray against this collider only.</summary>
    public bool Raycast(Ray ray, out RayHit hit, float length = float.PositiveInfinity) => Physics.RaycastCollider(this, ray, out hit, length);

    /// <summary>Finds where a ray with a unit direction enters, and the normal there, which points against the ray. Returns false if the ray starts inside, except for meshes, whose triangles are hit from both sides.</summary>
    internal abstract bool Cast(in Ray ray, out float distance, out Vector3 normal);
    /// <summary>Number of convex pieces of which it consists.</summary>
    internal virtual int PieceCount => 1;
    internal abstract ConvexShape GetPiece(int index);
    /// <summary>Adds the corners of flat faces, three for each triangle: at least of those that reach into a box in world space. Round colliders have none.</summary>
    internal virtual void CollectFaces(in Bounds area, List<Vector3> corners) { }

    /// <summary>Converts a ray to the node's frame. Distances along it stay those of the world.</summary>
    private protected Ray ToLocal(in Ray ray) => new(node.PointToLocal(ray.Origin), node.VectorToLocal(ray.Direction));
    private protected Vector3 NormalToWorld(Vector3 normal) => Vector3.TransformNormal(normal, Matrix4x4.Transpose(node.ToLocal)).Normalized();

    protected internal override void OnActivated() => Physics.Add(this);
    protected internal override void OnDeactivated() => Physics.Remove(this);
}
