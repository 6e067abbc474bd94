using System.Numerics;

namespace Engine;

/// <summary>The triangles of a mesh in its own frame, updated when the mesh changes.</summary>
sealed class MeshTriangles
{
    static readonly List<Vector3> corners = [];

    Mesh lastMesh;
    int lastVersion;
    public readonly TriangleBvh Bvh = new();

    /// <summary>Updates the triangles if the mesh has changed. <paramref name="includesPart"/> selects parts of the mesh, and must give the same result as long as the mesh stays the same.</summary>
    public void Update(Mesh mesh, Func<int, bool> includesPart = null)
    {
        if (mesh == lastMesh && (mesh == null || mesh.Version == lastVersion)) return;
        lastMesh = mesh;
        lastVersion = mesh?.Version ?? 0;
        corners.Clear();
        for (int p = 0; p < mesh?.Parts.Count; p++)
        {
            if (includesPart?.Invoke(p) == false) continue;
            var part = mesh.Parts[p];
            var indices = part.Indices;
            if (part.Primitive == Primitive.Triangles)
                for (int i = 0; i + 2 < indices.Count; i += 3) AddTriangle(indices[i], indices[i + 1], indices[i + 2]);
            else if (part.Primitive == Primitive.Quads)
                for (int i = 0; i + 3 < indices.Count; i += 4)
                {
                    AddTriangle(indices[i], indices[i + 1], indices[i + 2]);
                    AddTriangle(indices[i], indices[i + 2], indices[i + 3]);
                }
        }
        Bvh.Build(corners);

        void AddTriangle(int a, int b, int c)
        {
            corners.Add(mesh.Positions[a]);
            corners.Add(mesh.Positions[b]);
            corners.Add(mesh.Positions[c]);
        }
    }
}
