using System.Numerics;

namespace Engine;

/// <summary>The triangles of a mesh in its own frame, updated when the mesh changes.</summary>
sealed class MeshTriangles
{
    static readonly List<Vector3> corners = [];

    Mesh read;
    int version;
    public readonly TriangleBvh Tree = new();

    /// <summary>Updates the triangles if the mesh has changed. <paramref name="counts"/> selects parts of the mesh, and must give the same result as long as the mesh stays the same.</summary>
    public void Read(Mesh now, Func<int, bool> counts = null)
    {
        if (now == read && (now == null || now.Version == version)) return;
        read = now;
        version = now?.Version ?? 0;
        corners.Clear();
        for (int p = 0; p < now?.parts.Count; p++)
        {
            if (counts?.Invoke(p) == false) continue;
            var part = now.parts[p];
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
        Tree.Build(corners);

        void Take(int a, int b, int c)
        {
            corners.Add(now.positions[a]);
            corners.Add(now.positions[b]);
            corners.Add(now.positions[c]);
        }
    }
}
