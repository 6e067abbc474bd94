using System.Numerics;

namespace Engine;

public enum Primitive { Triangles, Quads, Lines, LineStrip, Points }

/// <summary>Vertices, and how they are connected. Unused lists may stay empty. Call <see cref="MarkChanged"/> after changes.</summary>
public sealed class Mesh
{
    public sealed class Part
    {
        public Primitive Primitive;
        public List<int> Indices = [];
    }

    public string Name;
    public readonly List<Vector3> Positions = [];
    public readonly List<Vector3> Normals = [];
    public readonly List<Colour> Colours = [];
    public readonly List<Vector4> Uv = [];
    public readonly List<Vector4> Uv2 = [];
    /// <summary>Each part can have a material of its own.</summary>
    public readonly List<Part> Parts = [];
    public Bounds Bounds;
    /// <summary>Tells the GPU that the mesh will change often.</summary>
    public bool IsDynamic;
    /// <summary>Null for meshes that bones cannot move.</summary>
    internal SkinWeights skinWeights;
    public int Version { get; private set; } = 1;

    public Part AddPart(Primitive primitive, params IEnumerable<int> indices)
    {
        var part = new Part { Primitive = primitive };
        part.Indices.AddRange(indices);
        Parts.Add(part);
        return part;
    }

    public void MarkChanged(bool newBounds = true)
    {
        Version++;
        if (newBounds) RecalculateBounds();
    }

    public void RecalculateBounds()
    {
        if (Positions.Count == 0)
        {
            Bounds = default;
            return;
        }
        Vector3 min = Positions[0], max = Positions[0];
        foreach (var p in Positions)
        {
            min = Vector3.Min(min, p);
            max = Vector3.Max(max, p);
        }
        Bounds = Bounds.Between(min, max);
    }

    public void Clear()
    {
        Positions.Clear();
        Normals.Clear();
        Colours.Clear();
        Uv.Clear();
        Uv2.Clear();
        Parts.Clear();
    }
}
