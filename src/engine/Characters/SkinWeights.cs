using System.Numerics;

namespace Engine;

/// <summary>A vertex in the bind pose, and the two bones that move it.</summary>
public readonly record struct SkinVertex(Vector3 Place, int Bone, int Other = 0, float Share = 0)
{
    /// <summary>The knee from which cloth falls when its wearer sits; 0 for everything that is not worn over the legs.</summary>
    public int Knee { get; init; }
}

/// <summary>Skinning data of a mesh: which bones move its vertices, and where its faces meet. Shared by every <see cref="SkinnedMesh"/> that shows it.</summary>
public sealed class SkinWeights
{
    readonly List<int> faces;
    /// <summary>Number of triangles, counted from the first, that get an outline.</summary>
    readonly int outlined;
    (int a, int b, int face, int other)[] edges;

    internal SkinVertex[] Vertices { get; }

    SkinWeights(SkinVertex[] corners, List<int> faces, int outlined) => (Vertices, this.faces, this.outlined) = (corners, faces, outlined);

    /// <summary>Creates the mesh in its bind pose.</summary>
    public static Mesh Finish(SkinVertex[] corners, IEnumerable<Colour> colours, IEnumerable<int> faces, int outlined = int.MaxValue)
    {
        var body = new Mesh();
        body.positions.AddRange(corners.Select(c => c.Place));
        body.colours.AddRange(colours);
        body.skinWeights = new SkinWeights(corners, body.AddPart(Primitive.Triangles, faces).indices, outlined);
        body.RecalculateBounds();
        return body;
    }

    /// <summary>Each edge with the triangles on both sides, or -1 where there is only one. Computed once for all characters that share the mesh.</summary>
    internal (int a, int b, int face, int other)[] Edges => edges ??= FindEdges();

    (int a, int b, int face, int other)[] FindEdges()
    {
        var found = new Dictionary<(int, int), int>();
        for (int i = 0; i < MathF.Min(faces.Count, outlined * 3f); i++) found[(faces[i], faces[i % 3 == 2 ? i - 2 : i + 1])] = i / 3;
        return [.. found.Where(e => e.Key.Item1 < e.Key.Item2 || !found.ContainsKey((e.Key.Item2, e.Key.Item1)))
            .Select(e => (e.Key.Item1, e.Key.Item2, e.Value, found.GetValueOrDefault((e.Key.Item2, e.Key.Item1), -1)))];
    }
}
