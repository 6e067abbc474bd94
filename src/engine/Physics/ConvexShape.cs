/*
 * Describes convex volumes to the Jitter2 narrow phase through a support function, which returns
 * the farthest point in a given direction. Boxes, spheres and capsules share one form: a centre,
 * up to three half edges and a radius around them. Triangles use the same fields for their
 * corners. The static methods pass two such shapes to the library and convert its answers.
 */
using System.Numerics;
using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>A convex shape in world space: a box, a triangle, a sphere or a capsule.</summary>
readonly struct ConvexShape : ISupportMappable
{
    /// <summary>
    /// For a triangle, the first three are its corners. Otherwise right, up and forward are half
    /// edges from the centre, zero where the shape has none.
    /// </summary>
    readonly Vector3 centre, right, up, forward;
    readonly float radius;
    readonly bool isTriangle;

    ConvexShape(Vector3 centre, Vector3 right, Vector3 up, Vector3 forward, float radius, bool isTriangle = false)
    {
        this.centre = centre;
        this.right = right;
        this.up = up;
        this.forward = forward;
        this.radius = radius;
        this.isTriangle = isTriangle;
    }

    public static ConvexShape CreateBox(Vector3 centre, Vector3 right, Vector3 up, Vector3 forward) => new(centre, right, up, forward, 0);
    public static ConvexShape CreateSphere(Vector3 centre, float radius) => new(centre, default, default, default, radius);
    public static ConvexShape CreateCapsule(Vector3 centre, Vector3 halfAxis, float radius) => new(centre, default, halfAxis, default, radius);
    public static ConvexShape CreateTriangle(Vector3 a, Vector3 b, Vector3 c) => new(a, b, c, default, 0, true);

    public void SupportMap(in JVector direction, out JVector result)
    {
        var d = new Vector3(direction.X, direction.Y, direction.Z);
        Vector3 farthest;
        if (isTriangle)
        {
            // The farthest point of a triangle is a corner, the one with the largest dot product;
            // on a tie the earlier corner wins.
            float a = Vector3.Dot(centre, d), b = Vector3.Dot(right, d), c = Vector3.Dot(up, d);
            farthest = a >= b && a >= c ? centre : b >= c ? right : up;
        }
        else
        {
            // With centre zero and half edges (1, 0, 0), (0, 2, 0) and (0, 0, 3), direction (1,
            // -1, 0) gives (1, -2, 3). Zero half edges add nothing.
            farthest = centre + GetFarthest(right, d) + GetFarthest(up, d) + GetFarthest(forward, d);
            // The direction may have any length, so it is normalised before the radius is applied.
            if (radius > 0) farthest += d.Normalized() * radius;
        }
        result = new JVector(farthest.X, farthest.Y, farthest.Z);
    }

    static Vector3 GetFarthest(Vector3 halfSize, Vector3 direction) => Vector3.Dot(halfSize, direction) < 0 ? -halfSize : halfSize;

    public void GetCenter(out JVector point)
    {
        var middle = isTriangle ? (centre + right + up) / 3 : centre;
        point = new JVector(middle.X, middle.Y, middle.Z);
    }

    /// <summary>Returns whether two shapes overlap, and if so the depth, the position, and the normal that leads out of <paramref name="b"/>.</summary>
    public static bool FindOverlap(in ConvexShape a, in ConvexShape b, out Vector3 point, out Vector3 normal, out float depth)
    {
        // Both shapes are already in world space, hence no rotation or offset for the second.
        bool isHit = NarrowPhase.Collision(a, b, JQuaternion.Identity, JVector.Zero, out var onA, out var onB, out var direction, out depth);
        point = new Vector3(onA.X + onB.X, onA.Y + onB.Y, onA.Z + onB.Z) / 2;
        normal = -new Vector3(direction.X, direction.Y, direction.Z);
        // A depth of zero counts as no overlap.
        return isHit && depth > 0;
    }

    public static bool AreTouching(in ConvexShape a, in ConvexShape b) => NarrowPhase.Overlap(a, b, JQuaternion.Identity, JVector.Zero);
}
