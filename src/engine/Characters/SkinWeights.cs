using System.Numerics;

namespace Engine;

/// <summary>A vertex in the bind pose, and the one or two bones that move it.</summary>
public readonly record struct SkinVertex(Vector3 Position, int Bone, int OtherBone = 0, float OtherWeight = 0)
{
    /// <summary>The knee from which cloth falls when its wearer sits; 0 for vertices that do not bend over the lap.</summary>
    public int KneeBone { get; init; }
}

/// <summary>Skinning data of a mesh: which bones move its vertices, and where its faces meet. Shared by every <see cref="SkinnedMesh"/> that shows it.</summary>
public sealed class SkinWeights
{
    readonly List<int> triangles;
    /// <summary>Number of triangles, counted from the first, that get an outline.</summary>
    readonly int outlinedCount;
    (int a, int b, int face, int other)[] edges;

    internal SkinVertex[] Vertices { get; }

    SkinWeights(SkinVertex[] vertices, List<int> triangles, int outlinedCount) => (Vertices, this.triangles, this.outlinedCount) = (vertices, triangles, outlinedCount);

    /// <summary>Creates the mesh in its bind pose.</summary>
    public static Mesh CreateMesh(SkinVertex[] vertices, IEnumerable<Colour> colours, IEnumerable<int> triangles, int outlinedCount = int.MaxValue)
    {
        var mesh = new Mesh();
        mesh.Positions.AddRange(vertices.Select(c => c.Position));
        mesh.Colours.AddRange(colours);
        mesh.skinWeights = new SkinWeights(vertices, mesh.AddPart(Primitive.Triangles, triangles).Indices, outlinedCount);
        mesh.RecalculateBounds();
        return mesh;
    }

    /// <summary>Each edge of the outlined triangles, with the triangles on both sides, or -1 where there is only one. Computed once for all characters that share the mesh.</summary>
    internal (int a, int b, int face, int other)[] Edges => edges ??= FindEdges();

    (int a, int b, int face, int other)[] FindEdges()
    {
        var found = new Dictionary<(int, int), int>();
        for (int i = 0; i < MathF.Min(triangles.Count, outlinedCount * 3f); i++) found[(triangles[i], triangles[i % 3 == 2 ? i - 2 : i + 1])] = i / 3;
        return [.. found.Where(e => e.Key.Item1 < e.Key.Item2 || !found.ContainsKey((e.Key.Item2, e.Key.Item1)))
            .Select(e => (e.Key.Item1, e.Key.Item2, e.Value, found.GetValueOrDefault((e.Key.Item2, e.Key.Item1), -1)))];
    }
}
