using System.Numerics;

namespace Engine;

public enum Primitive { Triangles, Quads, Lines, LineStrip, Points }

/// <summary>Vertices, and how they are connected. Unused lists may stay empty. Call <see cref="MarkChanged"/> after changes.</summary>
public sealed class Mesh
{
    public sealed class Part
    {
        public Primitive primitive;
        public List<int> indices = [];
    }

    public string name;
    public readonly List<Vector3> positions = [];
    public readonly List<Vector3> normals = [];
    public readonly List<Colour> colours = [];
    public readonly List<Vector4> uv = [];
    public readonly List<Vector4> uv2 = [];
    /// <summary>One part for each material.</summary>
    public readonly List<Part> parts = [];
    public Bounds bounds;
    /// <summary>Whether the mesh changes almost every frame.</summary>
    public bool isDynamic;
    /// <summary>Null for meshes that bones cannot move.</summary>
    internal SkinWeights skinWeights;
    public int Version { get; private set; } = 1;

    public Part AddPart(Primitive primitive, params IEnumerable<int> indices)
    {
        var part = new Part { primitive = primitive };
        part.indices.AddRange(indices);
        parts.Add(part);
        return part;
    }

    public void MarkChanged(bool newBounds = true)
    {
        Version++;
        if (newBounds) RecalculateBounds();
    }

    public void RecalculateBounds()
    {
        if (positions.Count == 0)
        {
            bounds = default;
            return;
        }
        Vector3 min = positions[0], max = positions[0];
        foreach (var p in positions)
        {
            min = Vector3.Min(min, p);
            max = Vector3.Max(max, p);
        }
        bounds = Bounds.Between(min, max);
    }

    public void Clear()
    {
        positions.Clear();
        normals.Clear();
        colours.Clear();
        uv.Clear();
        uv2.Clear();
        parts.Clear();
    }
}
