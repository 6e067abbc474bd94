/*
 * Loads mesh data from JSON and converts it to a Mesh. Load fills the public fields, then Generate
 * groups the flat arrays into vectors and colours and adds one mesh part per topology entry.
 * Vertices and topology are required, while the other arrays may be empty or null.
 */
using System.Text.Json;

namespace Clv;

/// <summary>A mesh as JSON.</summary>
public class MeshData
{
    public class Topology
    {
        public string primitive;
        public int[] indices = [];
    }

    /// <summary>
    /// Inside MeshData this name hides System.Exception, so the base type has to be written in
    /// full.
    /// </summary>
    public class Exception : System.Exception
    {
        public Exception() { }
        public Exception(string message) : base(message) { }
        public Exception(string message, System.Exception inner) : base(message, inner) { }
    }

    static readonly JsonSerializerOptions options = new() { IncludeFields = true };

    public float[] vertices = [], colors = [], normals = [], uv = [];
    public Topology[] topology = [];

    public static MeshData Load(string json) => JsonSerializer.Deserialize<MeshData>(json, options);

    public Mesh Generate() => Generate(new Mesh());

    public Mesh Generate(Mesh mesh)
    {
        // Checked before Clear, so that missing vertices leave the given mesh untouched.
        if (vertices is not { Length: > 0 }) throw new Exception("vertices undefined");
        mesh.Clear();
        // An incomplete group at the end is dropped: 7 numbers give 2 positions.
        for (int i = 0; i + 2 < vertices.Length; i += 3) mesh.Positions.Add(new Vector3(vertices.AsSpan(i)));
        // With a null array the comparison is false, which skips the loop.
        for (int i = 0; i + 2 < normals?.Length; i += 3) mesh.Normals.Add(new Vector3(normals.AsSpan(i)));
        for (int i = 0; i + 3 < colors?.Length; i += 4) mesh.Colours.Add(Colour.From(new Vector4(colors.AsSpan(i))));
        for (int i = 0; i + 1 < uv?.Length; i += 2) mesh.Uv.Add(new Vector4(uv[i], uv[i + 1], 0, 0));
        if (topology is not { Length: > 0 }) throw new Exception("topology undefined");
        foreach (var part in topology) mesh.AddPart(GetPrimitive(part.primitive), part.indices);
        mesh.MarkChanged();
        return mesh;
    }

    /// <summary>
    /// An unknown or missing name falls back to triangles.
    /// </summary>
    static Primitive GetPrimitive(string name) => name switch
    {
        "quads" => Primitive.Quads,
        "lines" => Primitive.Lines,
        "linestrip" => Primitive.LineStrip,
        "points" => Primitive.Points,
        _ => Primitive.Triangles,
    };
}
