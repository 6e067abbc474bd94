/*
 * Places a sphere given in the node's frame into the world, working out its centre and radius anew
 * at each call, so that queries follow the node without an update step.
 */
using System.Numerics;

namespace Engine;

public class SphereCollider : Collider
{
    public Vector3 centre;
    public float radius = 0.5f;

    public Vector3 WorldCentre => node.PointToWorld(centre);
    /// <summary>Uses the largest scale of the node, because a sphere stays a sphere.</summary>
    public float WorldRadius
    {
        get
        {
            var scale = node.WorldScale;
            return radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z));
        }
    }

    public override Bounds Bounds => new(WorldCentre, new Vector3(WorldRadius * 2));
    public override bool Contains(Vector3 point) => Vector3.Distance(point, WorldCentre) <= WorldRadius;
    /// <summary>
    /// A point inside is its own answer, which also keeps the centre, from which no direction leads
    /// to the surface, out of the normalization.
    /// </summary>
    public override Vector3 ClosestPoint(Vector3 point) => Contains(point) ? point : WorldCentre + (point - WorldCentre).Normalized() * WorldRadius;

    internal override bool Cast(in Ray ray, out float distance, out Vector3 normal)
    {
        var middle = WorldCentre;
        normal = default;
        if (!CastSphere(ray.Origin - middle, ray.Direction, WorldRadius, out distance)) return false;
        normal = (ray.GetPoint(distance) - middle).Normalized();
        return true;
    }

    /// <summary>Finds where a ray enters a sphere around the origin. The distance is in multiples of the direction's length.</summary>
    internal static bool CastSphere(Vector3 origin, Vector3 direction, float radius, out float distance)
    {
        // Terms of a * t² + 2 * b * t + c = 0. From (0, 0, -3) along (0, 0, 1) with radius 1: a =
        // 1, b = -3, c = 8, discriminant 1, distance (3 - 1) / 1 = 2.
        float a = direction.LengthSquared(), b = Vector3.Dot(origin, direction), c = origin.LengthSquared() - radius * radius;
        float discriminant = b * b - a * c;
        distance = 0;
        // Rejects starts in or on the sphere, rays not approaching its centre, and misses. A zero
        // direction gives b = 0, so it never reaches the division.
        if (c <= 0 || b >= 0 || discriminant < 0) return false;
        distance = (-b - MathF.Sqrt(discriminant)) / a;
        return true;
    }

    internal override ConvexShape GetPiece(int index) => ConvexShape.CreateSphere(WorldCentre, WorldRadius);
}
