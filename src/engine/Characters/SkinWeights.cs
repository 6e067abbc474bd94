using System.Numerics;

namespace Engine;

/// <summary>A corner's place while the figure stands still, and the two bones that carry it.</summary>
public readonly record struct SkinVertex(Vector3 Place, int Bone, int Other = 0, float Share = 0)
{
    /// <summary>The bone from which it falls when its wearer sits; 0 for what isn't worn over the legs.</summary>
    public int Knee { get; init; }
}

/// <summary>What makes a mesh a body that any <see cref="SkinnedMesh"/> can wear: which bones carry its corners, and where its faces meet.</summary>
public sealed class SkinWeights
{
    readonly List<int> faces;
    /// <summary>How many of the first faces a line runs around.</summary>
    readonly int outlined;
    (int a, int b, int face, int other)[] edges;

    internal SkinVertex[] Vertices { get; }

    SkinWeights(SkinVertex[] corners, List<int> faces, int outlined) => (Vertices, this.faces, this.outlined) = (corners, faces, outlined);

    /// <summary>The body in the pose in which it was sewn.</summary>
    public static Mesh Finish(SkinVertex[] corners, IEnumerable<Colour> colours, IEnumerable<int> faces, int outlined = int.MaxValue)
    {
        var body = new Mesh();
        body.positions.AddRange(corners.Select(c => c.Place));
        body.colours.AddRange(colours);
        body.skinWeights = new SkinWeights(corners, body.AddPart(Primitive.Triangles, faces).indices, outlined);
        body.RecalculateBounds();
        return body;
    }

    /// <summary>Each with the faces on its sides, or -1 where there is only one. Found once for all who wear it.</summary>
    internal (int a, int b, int face, int other)[] Edges => edges ??= FindEdges();

    (int a, int b, int face, int other)[] FindEdges()
    {
        var found = new Dictionary<(int, int), int>();
        for (int i = 0; i < MathF.Min(faces.Count, outlined * 3f); i++) found[(faces[i], faces[i % 3 == 2 ? i - 2 : i + 1])] = i / 3;
        return [.. found.Where(e => e.Key.Item1 < e.Key.Item2 || !found.ContainsKey((e.Key.Item2, e.Key.Item1)))
            .Select(e => (e.Key.Item1, e.Key.Item2, e.Value, found.GetValueOrDefault((e.Key.Item2, e.Key.Item1), -1)))];
    }
}
