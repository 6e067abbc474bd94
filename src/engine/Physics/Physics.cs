using System.Numerics;

namespace Engine;

public struct RayHit
{
    public Vector3 Point, Normal;
    public float Distance;
    public Collider Collider;
    public readonly Node Node => Collider?.node;
}

/// <summary>Raycasts, overlap tests, contacts, and the simulation of the few bodies that are not kinematic.</summary>
public static class Physics
{
    public const int AllLayers = -1;
    /// <summary>Colliders on this layer are never ground.</summary>
    const int TriggerLayer = 2;

    static readonly List<Collider> colliders = [];
    static readonly Dictionary<Node, RigidBody> bodies = [];
    static readonly List<Joint> joints = [];
    static int lastNumber;

    /// <summary>Incremented whenever a collider is activated or deactivated.</summary>
    internal static int ChangeCount { get; private set; }

    /// <summary>Finds the nearest collider on the ray, including triggers. A collider in which the ray starts does not count, unless it is a mesh.</summary>
    public static bool Raycast(Ray ray, out RayHit hit, float length = float.PositiveInfinity, int mask = AllLayers)
    {
        ray = ray with { Direction = ray.Direction.Normalized() };
        hit = new RayHit { Distance = length };
        foreach (var collider in colliders)
            if ((mask >> collider.node.layer & 1) != 0 && Cast(collider, ray, hit.Distance, out var nearer)) hit = nearer;
        if (hit.Collider != null) return true;
        hit = default;
        return false;
    }

    public static bool Raycast(Vector3 origin, Vector3 direction, out RayHit hit, float length = float.PositiveInfinity, int mask = AllLayers) =>
        Raycast(new Ray(origin, direction), out hit, length, mask);

    /// <summary>Returns a hit for each collider on the ray, nearest first.</summary>
    public static List<RayHit> RaycastAll(Ray ray, float length = float.PositiveInfinity, int mask = AllLayers)
    {
        ray = ray with { Direction = ray.Direction.Normalized() };
        var hits = new List<RayHit>();
        foreach (var collider in colliders)
            if ((mask >> collider.node.layer & 1) != 0 && Cast(collider, ray, length, out var hit)) hits.Add(hit);
        hits.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        return hits;
    }

    /// <summary>Returns every collider that a sphere touches or lies in.</summary>
    public static List<Collider> OverlapSphere(Vector3 centre, float radius, int mask = AllLayers)
    {
        var found = new List<Collider>();
        var searchBounds = new Bounds(centre, new Vector3(radius * 2));
        foreach (var collider in colliders)
            if ((mask >> collider.node.layer & 1) != 0 && searchBounds.Intersects(collider.Bounds)
                && Vector3.Distance(collider.ClosestPoint(centre), centre) <= radius) found.Add(collider);
        return found;
    }

    /// <summary>Adds the corners of possible ground near a box, three for each triangle.</summary>
    internal static void FindGroundTriangles(in Bounds area, List<Vector3> corners)
    {
        foreach (var collider in colliders)
            if (!collider.trigger && collider.node.layer != TriggerLayer && area.Intersects(collider.Bounds)) collider.CollectFaces(area, corners);
    }

    internal static bool RaycastCollider(Collider collider, Ray ray, out RayHit hit, float length) =>
        Cast(collider, ray with { Direction = ray.Direction.Normalized() }, length, out hit);

    static bool Cast(Collider collider, in Ray ray, float length, out RayHit hit)
    {
        hit = default;
        if (ray.Direction == Vector3.Zero || !HitsBox(collider.Bounds, ray, length)) return false;
        if (!collider.Cast(ray, out float distance, out var normal) || distance > length) return false;
        hit = new RayHit { Collider = collider, Distance = distance, Normal = normal, Point = ray.GetPoint(distance) };
        return true;
    }

    static bool HitsBox(in Bounds box, in Ray ray, float length) => HitsBox(box.Min, box.Max, ray.Origin, ray.Direction, length);

    internal static bool HitsBox(Vector3 min, Vector3 max, Vector3 origin, Vector3 direction, float length)
    {
        // Slab test. 0/0 along a face is NaN, which compares as false, so that the exact test decides.
        var a = (min - origin) / direction;
        var b = (max - origin) / direction;
        Vector3 near = Vector3.Min(a, b), far = Vector3.Max(a, b);
        float enter = MathF.Max(near.X, MathF.Max(near.Y, near.Z)), leave = MathF.Min(far.X, MathF.Min(far.Y, far.Z));
        return !(enter > leave + 1e-4f || leave < 0 || enter > length);
    }

    internal static void Add(Collider collider)
    {
        collider.number = ++lastNumber;
        ChangeCount++;
        colliders.Add(collider);
    }

    internal static void Remove(Collider collider)
    {
        colliders.Remove(collider);
        ChangeCount++;
        Contacts.EndContacts(collider);
    }

    internal static void Add(RigidBody body) => bodies[body.node] = body;
    internal static void Remove(RigidBody body) => bodies.Remove(body.node);
    internal static void Add(Joint joint) => joints.Add(joint);
    internal static void Remove(Joint joint) => joints.Remove(joint);

    /// <summary>Returns the body that a collider belongs to: on its own node, or on the nearest ancestor with a body.</summary>
    internal static RigidBody GetBody(Collider collider)
    {
        RigidBody body = null;
        for (var n = collider.node; n != null && !bodies.TryGetValue(n, out body); n = n.Parent) { }
        return body;
    }


    /// <summary>Moves the simulated bodies, then reports contacts.</summary>
    internal static void Step(float seconds)
    {
        Simulation.Step(colliders, bodies, joints, seconds);
        Contacts.Step(colliders, bodies.Count > 0);
    }
}
