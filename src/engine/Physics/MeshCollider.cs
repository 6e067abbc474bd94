using System.Numerics;

namespace Engine;

/// <summary>The triangles of a mesh, which rays hit from both sides. Without a <see cref="mesh"/>, that of the node's renderer is used.</summary>
public class MeshCollider : Collider
{
    readonly MeshTriangles meshTriangles = new();
    TriangleBvh triangles => meshTriangles.Bvh;

    public Mesh mesh;
    public Mesh Mesh => mesh ?? node.Get<Renderer>()?.mesh;

    public override Bounds Bounds => (Mesh?.Bounds ?? default).Transformed(node.ToWorld);

    /// <summary>Whether a point is inside a closed mesh. A mesh without width, height or depth contains nothing.</summary>
    public override bool Contains(Vector3 point)
    {
        if (!Bounds.Contains(point)) return false;
        var localPoint = node.PointToLocal(point);
        // Slanted, so that the ray does not pass exactly through edges of a mesh that is aligned with the axes.
        var direction = new Vector3(0.2113f, 0.9517f, 0.2231f);
        int crossings = 0;
        for (int i = 0; i < PieceCount; i++)
            if (triangles.Cast(i, localPoint, direction, out _)) crossings++;
        return crossings % 2 == 1 && Mesh.Bounds.Extents is { X: > 0, Y: > 0, Z: > 0 };
    }

    public override Vector3 ClosestPoint(Vector3 point)
    {
        if (Contains(point)) return point;
        var nearest = point;
        float minSquaredDistance = float.PositiveInfinity;
        for (int i = 0; i < PieceCount; i++)
        {
            var candidate = Triangle.ClosestPoint(point, GetCorner(i, 0), GetCorner(i, 1), GetCorner(i, 2));
            float distance = Vector3.DistanceSquared(candidate, point);
            if (distance >= minSquaredDistance) continue;
            minSquaredDistance = distance;
            nearest = candidate;
        }
        return nearest;
    }

    internal override int PieceCount
    {
        get
        {
            meshTriangles.Update(Mesh);
            return triangles.Corners.Count / 3;
        }
    }

    internal override ConvexShape GetPiece(int index) => ConvexShape.CreateTriangle(GetCorner(index, 0), GetCorner(index, 1), GetCorner(index, 2));

    Vector3 GetCorner(int triangle, int corner) => node.PointToWorld(triangles.Corners[triangle * 3 + corner]);

    internal override bool Cast(in Ray ray, out float distance, out Vector3 normal)
    {
        meshTriangles.Update(Mesh);
        var local = ToLocal(ray);
        normal = default;
        int nearest = triangles.Cast(local.Origin, local.Direction, out distance);
        if (nearest < 0) return false;
        normal = NormalToWorld(triangles.GetNormal(nearest));
        if (Vector3.Dot(normal, ray.Direction) > 0) normal = -normal;
        return true;
    }

    internal override void CollectFaces(in Bounds area, List<Vector3> corners)
    {
        meshTriangles.Update(Mesh);
        int first = corners.Count;
        triangles.Collect(area.Transformed(node.ToLocal), corners);
        for (int i = first; i < corners.Count; i++) corners[i] = node.PointToWorld(corners[i]);
    }
}
