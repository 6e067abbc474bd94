using System.Numerics;

namespace Engine;

/// <summary>The triangles of a mesh, seen from both sides, also a flat one; the node's own mesh when none is named.</summary>
public class MeshCollider : Collider
{
    Mesh read;
    int version;
    readonly List<Vector3> corners = [];

    public Mesh mesh;
    public Mesh Mesh => mesh ?? node.Get<Renderer>()?.mesh;

    public override Bounds Bounds => (Mesh?.bounds ?? default).Under(node.ToWorld);

    /// <summary>Inside a closed mesh; a flat one contains nothing.</summary>
    public override bool Contains(Vector3 point)
    {
        if (!Bounds.Contains(point)) return false;
        var from = node.PointToLocal(point);
        // Askew, so that it passes no edge of a mesh that stands along the axes.
        var direction = new Vector3(0.2113f, 0.9517f, 0.2231f);
        int crossings = 0;
        for (int i = 0; i < Pieces; i++)
            if (CastTriangle(i, from, direction, out _)) crossings++;
        return crossings % 2 == 1 && Mesh.bounds.Extents is { X: > 0, Y: > 0, Z: > 0 };
    }

    public override Vector3 ClosestPoint(Vector3 point)
    {
        if (Contains(point)) return point;
        var nearest = point;
        float least = float.PositiveInfinity;
        for (int i = 0; i < Pieces; i++)
        {
            var on = Triangle.ClosestPoint(point, Corner(i, 0), Corner(i, 1), Corner(i, 2));
            float distance = Vector3.DistanceSquared(on, point);
            if (distance >= least) continue;
            least = distance;
            nearest = on;
        }
        return nearest;
    }

    internal override int Pieces
    {
        get
        {
            Read();
            return corners.Count / 3;
        }
    }

    internal override Hull Piece(int index) => Hull.Triangle(Corner(index, 0), Corner(index, 1), Corner(index, 2));

    Vector3 Corner(int triangle, int corner) => node.PointToWorld(corners[triangle * 3 + corner]);

    internal override bool Cast(in Ray ray, out float distance, out Vector3 normal)
    {
        var local = Local(ray);
        distance = float.PositiveInfinity;
        normal = default;
        int nearest = -1;
        for (int i = 0; i < Pieces; i++)
        {
            if (!CastTriangle(i, local.Origin, local.Direction, out float d) || d >= distance) continue;
            distance = d;
            nearest = i;
        }
        if (nearest < 0) return false;
        var a = corners[nearest * 3];
        normal = NormalToWorld(Vector3.Cross(corners[nearest * 3 + 1] - a, corners[nearest * 3 + 2] - a));
        if (Vector3.Dot(normal, ray.Direction) > 0) normal = -normal;
        return true;
    }

    bool CastTriangle(int index, Vector3 from, Vector3 direction, out float distance)
    {
        var a = corners[index * 3];
        Vector3 ab = corners[index * 3 + 1] - a, ac = corners[index * 3 + 2] - a;
        var across = Vector3.Cross(direction, ac);
        float volume = Vector3.Dot(ab, across);
        distance = 0;
        if (volume == 0) return false;
        var away = from - a;
        float u = Vector3.Dot(away, across) / volume;
        var turned = Vector3.Cross(away, ab);
        float v = Vector3.Dot(direction, turned) / volume;
        if (u < 0 || v < 0 || u + v > 1) return false;
        distance = Vector3.Dot(ac, turned) / volume;
        return distance > 0;
    }

    void Read()
    {
        var now = Mesh;
        if (now == read && (now == null || now.Version == version)) return;
        read = now;
        version = now?.Version ?? 0;
        corners.Clear();
        if (now == null) return;
        foreach (var part in now.parts)
        {
            var at = part.indices;
            if (part.primitive == Primitive.Triangles)
                for (int i = 0; i + 2 < at.Count; i += 3) Take(at[i], at[i + 1], at[i + 2]);
            else if (part.primitive == Primitive.Quads)
                for (int i = 0; i + 3 < at.Count; i += 4)
                {
                    Take(at[i], at[i + 1], at[i + 2]);
                    Take(at[i], at[i + 2], at[i + 3]);
                }
        }

        void Take(int a, int b, int c)
        {
            corners.Add(now.positions[a]);
            corners.Add(now.positions[b]);
            corners.Add(now.positions[c]);
        }
    }
}
