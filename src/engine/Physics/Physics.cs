using System.Numerics;

namespace Engine;

public struct RayHit
{
    public Vector3 Point, Normal;
    public float Distance;
    public Collider Collider;
    public readonly Node Node => Collider?.node;
}

/// <summary>Rays, overlaps, contacts between moving things, and the few things that fall or float.</summary>
public static class Physics
{
    public const int AllLayers = -1;

    /// <summary>The nearest collider on the ray, trigger volumes too; one in which the ray starts does not count.</summary>
    public static bool Ray(Ray ray, out RayHit hit, float length = float.PositiveInfinity, int mask = AllLayers)
    {
        hit = default;
        return false;
    }

    public static bool Ray(Vector3 origin, Vector3 direction, out RayHit hit, float length = float.PositiveInfinity, int mask = AllLayers) =>
        Ray(new Ray(origin, direction), out hit, length, mask);

    /// <summary>All colliders on the ray, the nearest first.</summary>
    public static List<RayHit> RayAll(Ray ray, float length = float.PositiveInfinity, int mask = AllLayers) => [];

    public static List<Collider> Touching(Vector3 center, float radius, int mask = AllLayers) => [];

    internal static bool RayOne(Collider collider, Ray ray, out RayHit hit, float length)
    {
        hit = default;
        return false;
    }

    internal static void Add(Collider collider) { }
    internal static void Remove(Collider collider) { }
    internal static void Add(Body body) { }
    internal static void Remove(Body body) { }
    internal static void Add(Joint joint) { }
    internal static void Remove(Joint joint) { }
    internal static void Push(Body body, Vector3 impulse, Vector3? at) { }
    /// <summary>Moves what is simulated, then reports contacts: enter, stay at every step, exit.</summary>
    internal static void Step(float seconds) { }
}
