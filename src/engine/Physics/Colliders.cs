/*
 * Defines collider volumes attached to nodes, and the components and data that connect them to the
 * simulation. A volume gives its world bounds, tells whether it contains a point and finds its
 * closest point. Boxes and capsules do this in the node's frame, spheres and meshes in world
 * space. Body and Joint hold settings and register with Physics while they are switched on.
 */
using System.Numerics;

namespace Engine;

public class BoxCollider : Collider
{
    public Vector3 center;
    public Vector3 size = Vector3.One;
    public override Bounds Bounds => new Bounds(center, size).Under(node.ToWorld);
    public override bool Contains(Vector3 point) => new Bounds(center, size).Contains(node.PointToLocal(point));
    public override Vector3 ClosestPoint(Vector3 point) => node.PointToWorld(new Bounds(center, size).ClosestPoint(node.PointToLocal(point)));
}

public class SphereCollider : Collider
{
    public Vector3 center;
    public float radius = 0.5f;
    public Vector3 WorldCenter => node.PointToWorld(center);
    /// <summary>
    /// A sphere stays round under uneven scale by taking the largest factor: radius 0.5 under scale
    /// (1, 2, 3) becomes 1.5.
    /// </summary>
    public float WorldRadius { get { var s = node.WorldScale; return radius * MathF.Max(s.X, MathF.Max(s.Y, s.Z)); } }
    public override Bounds Bounds => new(WorldCenter, new Vector3(WorldRadius * 2));
    public override bool Contains(Vector3 point) => Vector3.Distance(point, WorldCenter) <= WorldRadius;
    /// <summary>
    /// A point inside is its own closest point. This also keeps the centre, which has no direction
    /// to normalise, out of the second branch.
    /// </summary>
    public override Vector3 ClosestPoint(Vector3 point) => Contains(point) ? point : WorldCenter + (point - WorldCenter).Unit() * WorldRadius;
}

/// <summary>Upright in its node's frame.</summary>
public class CapsuleCollider : Collider
{
    public Vector3 center;
    public float radius = 0.5f;
    public float height = 2;
    /// <summary>
    /// The height is raised to at least the diameter, to match OnSpine, where a short capsule
    /// becomes a sphere.
    /// </summary>
    public override Bounds Bounds => new Bounds(center, new Vector3(radius * 2, MathF.Max(height, radius * 2), radius * 2)).Under(node.ToWorld);
    public override bool Contains(Vector3 point) => Vector3.Distance(node.PointToLocal(point), OnSpine(node.PointToLocal(point))) <= radius;
    public override Vector3 ClosestPoint(Vector3 point)
    {
        var p = node.PointToLocal(point);
        var spine = OnSpine(p);
        return Vector3.Distance(p, spine) <= radius ? point : node.PointToWorld(spine + (p - spine).Unit() * radius);
    }
    /// <summary>
    /// Clamps the point's height to the segment between the centres of the round ends. With height
    /// 2, radius 0.5 and center at zero, a point at Y 3 gives Y 0.5.
    /// </summary>
    Vector3 OnSpine(Vector3 p)
    {
        float half = MathF.Max(0, height / 2 - radius);
        return center + new Vector3(0, Math.Clamp(p.Y - center.Y, -half, half), 0);
    }
}

/// <summary>The triangles of a mesh, also a flat one; the node's own mesh when none is named.</summary>
public class MeshCollider : Collider
{
    public Mesh mesh;
    /// <summary>
    /// Looked up at each use, so a change of the renderer's mesh takes effect here when no mesh is
    /// set. Null if there is neither.
    /// </summary>
    public Mesh Mesh => mesh ?? node.Get<Renderer>()?.mesh;
    public override Bounds Bounds => (Mesh?.bounds ?? default).Under(node.ToWorld);
    /// <summary>
    /// Tests the world box, not the triangles: a point in an empty corner of the box counts as
    /// inside. ClosestPoint uses the same box.
    /// </summary>
    public override bool Contains(Vector3 point) => Bounds.Contains(point);
    public override Vector3 ClosestPoint(Vector3 point) => Bounds.ClosestPoint(point);
}

/// <summary>Makes a node's colliders move: carried by their node, or simulated when not kinematic.</summary>
public class Body : Component
{
    public bool kinematic = true;
    public float mass = 1;
    public float drag;
    public float angularDrag = 0.05f;
    public bool gravity = true;
    public Vector3 velocity;
    public Vector3 angularVelocity;

    /// <summary>
    /// Physics applies the impulse; a null position is passed on unchanged.
    /// </summary>
    public void Push(Vector3 impulse, Vector3? at = null) => Physics.Push(this, impulse, at);
    protected internal override void SwitchedOn() => Physics.Add(this);
    protected internal override void SwitchedOff() => Physics.Remove(this);
}

/// <summary>Hangs this node's body on another one, or on the world.</summary>
public class Joint : Component
{
    public Body to;
    public Vector3 anchor;
    /// <summary>How far it may swing, in degrees.</summary>
    public float swing = 60;
    protected internal override void SwitchedOn() => Physics.Add(this);
    protected internal override void SwitchedOff() => Physics.Remove(this);
}

public sealed class Collision
{
    public Collider Mine, Other;
    public Vector3 Point, Normal;
    public Vector3 Velocity;
}
