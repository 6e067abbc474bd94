/*
 * Answers point, ray and contact queries for a box that turns, moves and scales with its node.
 * Points and rays are converted to the node's frame, tested against centre and size there, and the
 * results converted back to world space. Contact tests get the same box as one convex piece or as
 * triangles of its faces.
 */
using System.Numerics;

namespace Engine;

public class BoxCollider : Collider
{
    public Vector3 centre;
    public Vector3 size = Vector3.One;

    Bounds Box => new(centre, size);

    public override Bounds Bounds => Box.Transformed(node.ToWorld);
    public override bool Contains(Vector3 point) => Box.Contains(node.PointToLocal(point));
    public override Vector3 ClosestPoint(Vector3 point) => node.PointToWorld(Box.ClosestPoint(node.PointToLocal(point)));

    internal override bool Cast(in Ray ray, out float distance, out Vector3 normal)
    {
        var local = ToLocal(ray);
        var origin = local.Origin - centre;
        var halfSize = size / 2;
        // The ray is inside the box between the last entry and the first exit over the three axes.
        // With half size 1, origin -3 and speed 1, an axis gives entry (-1 + 3) / 1 = 2 and exit
        // 4.
        float enter = 0, leave = float.PositiveInfinity;
        int side = -1;
        distance = 0;
        normal = default;
        for (int axis = 0; axis < 3; axis++)
        {
            float speed = local.Direction[axis];
            if (speed == 0)
            {
                if (MathF.Abs(origin[axis]) > halfSize[axis]) return false;
                continue;
            }
            float near = (-MathF.CopySign(halfSize[axis], speed) - origin[axis]) / speed;
            if (near > enter)
            {
                enter = near;
                side = axis;
            }
            leave = MathF.Min(leave, (MathF.CopySign(halfSize[axis], speed) - origin[axis]) / speed);
        }
        // No side is recorded when the ray starts inside; an entry later than the exit means that
        // it passes by.
        if (side < 0 || enter > leave) return false;
        distance = enter;
        var face = Vector3.Zero;
        face[side] = -MathF.Sign(local.Direction[side]);
        normal = NormalToWorld(face);
        return true;
    }

    internal override void CollectFaces(in Bounds area, List<Vector3> corners)
    {
        for (int axis = 0; axis < 3; axis++)
            for (int side = -1; side <= 1; side += 2)
            {
                // Tying the last sign to side reverses the corner order on opposite faces, so that
                // in the node's frame both wind outwards.
                Vector3 a = GetCorner(axis, side, -1, -side), b = GetCorner(axis, side, 1, -side), c = GetCorner(axis, side, 1, side), d = GetCorner(axis, side, -1, side);
                foreach (var corner in (ReadOnlySpan<Vector3>)[a, b, c, a, c, d]) corners.Add(corner);
            }
    }

    Vector3 GetCorner(int axis, int side, int across, int up)
    {
        var corner = Vector3.Zero;
        (corner[axis], corner[(axis + 1) % 3], corner[(axis + 2) % 3]) = (side, across, up);
        return node.PointToWorld(centre + corner * size / 2);
    }

    internal override ConvexShape GetPiece(int index) => ConvexShape.CreateBox(node.PointToWorld(centre),
        node.VectorToWorld(Axis.Right * size.X / 2), node.VectorToWorld(Axis.Up * size.Y / 2), node.VectorToWorld(Axis.Forward * size.Z / 2));
}
