/*
 * Treats a capsule as the points within a radius of an upright line segment, so that most queries
 * reduce to finding the closest point on that segment. The work is done in the node's frame and
 * results are converted to world space. Rays are tested against the side, then against spheres at
 * both ends.
 */
using System.Numerics;

namespace Engine;

/// <summary>A capsule that stands upright in its node's frame.</summary>
public class CapsuleCollider : Collider
{
    public Vector3 centre;
    public float radius = 0.5f;
    public float height = 2;

    /// <summary>
    /// Half the segment without the round ends: height 2 and radius 0.5 give 0.5. A height below
    /// twice the radius gives 0, which leaves a sphere.
    /// </summary>
    float HalfAxis => MathF.Max(0, height / 2 - radius);

    public override Bounds Bounds => new Bounds(centre, new Vector3(radius * 2, MathF.Max(height, radius * 2), radius * 2)).Transformed(node.ToWorld);

    public override bool Contains(Vector3 point)
    {
        var p = node.PointToLocal(point);
        return Vector3.Distance(p, GetClosestOnAxis(p)) <= radius;
    }

    public override Vector3 ClosestPoint(Vector3 point)
    {
        var p = node.PointToLocal(point);
        var axisPoint = GetClosestOnAxis(p);
        return Vector3.Distance(p, axisPoint) <= radius ? point : node.PointToWorld(axisPoint + (p - axisPoint).Normalized() * radius);
    }

    Vector3 GetClosestOnAxis(Vector3 p) => centre + new Vector3(0, Math.Clamp(p.Y - centre.Y, -HalfAxis, HalfAxis), 0);

    internal override bool Cast(in Ray ray, out float distance, out Vector3 normal)
    {
        var local = ToLocal(ray);
        distance = 0;
        normal = default;
        if (Vector3.Distance(local.Origin, GetClosestOnAxis(local.Origin)) <= radius) return false;
        var origin = local.Origin - centre;
        var direction = local.Direction;
        // Test the side first: as seen from above, a ray hits a cylinder as it hits a sphere.
        var flat = new Vector3(1, 0, 1);
        // A hit on the endless cylinder counts only beside the segment. With a half axis of 0.5, a
        // hit at Y 0.8 is left to the end spheres.
        bool isHit = SphereCollider.CastSphere(origin * flat, direction * flat, radius, out distance) && MathF.Abs(origin.Y + direction.Y * distance) <= HalfAxis;
        if (!isHit)
        {
            distance = float.PositiveInfinity;
            for (int end = -1; end <= 1; end += 2)
                if (SphereCollider.CastSphere(origin - new Vector3(0, end * HalfAxis, 0), direction, radius, out float d)) distance = MathF.Min(distance, d);
            if (float.IsPositiveInfinity(distance)) return false;
        }
        var point = local.GetPoint(distance);
        normal = NormalToWorld(point - GetClosestOnAxis(point));
        return true;
    }

    internal override ConvexShape GetPiece(int index)
    {
        var scale = node.WorldScale;
        // The piece has a single radius, so the larger of the two sideways scales is used; the Y
        // scale is already in the half axis.
        return ConvexShape.CreateCapsule(node.PointToWorld(centre), node.VectorToWorld(new Vector3(0, HalfAxis, 0)), radius * MathF.Max(scale.X, scale.Z));
    }
}
