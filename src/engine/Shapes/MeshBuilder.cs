using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine.Shapes;

/// <summary>Colours and materials of a shape.</summary>
public record struct ShapeStyle()
{
    public Colour colour = Colour.White;
    /// <summary>Colour at the lower end, if it differs from that at the top.</summary>
    public Colour? foot;
    /// <summary>If set, the edges are drawn as thin lines in this colour. Other lines take it, too.</summary>
    public Colour? outline;
    /// <summary>In degrees. Edges between faces whose normals differ by less than this are not drawn.</summary>
    public float crease = 28;
    public string material = "Solid";
    public string lines = "Line";
}

/// <summary>Combines shapes into one mesh, with one part for the faces and one for the lines of each material.</summary>
public sealed class MeshBuilder
{
    readonly List<(string material, Mesh.Part part)> parts = [];
    readonly List<Vector3> corners = [];
    readonly List<int> polygonEnds = [];
    readonly Dictionary<(Vector3, Vector3), (Vector3 normal, bool isDrawn)> edges = [];

    Vector3? fadeCentre;

    public Mesh Mesh { get; } = new();
    /// <summary>Names of the materials, one for each part of the mesh.</summary>
    public IEnumerable<string> Materials => parts.Select(p => p.material);
    public bool IsEmpty => Mesh.Positions.Count == 0;

    /// <summary>Adds a shape. Compiled with full optimisation from the start: when the runtime replaced this method during a loop (on-stack replacement), it was seen to continue at the wrong instruction.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Add(Shape shape, in ShapeStyle style, in Matrix4x4 transform)
    {
        corners.Clear();
        polygonEnds.Clear();
        edges.Clear();
        fadeCentre = null;
        shape.Build(this);
        float low = float.MaxValue, high = float.MinValue;
        foreach (var corner in corners) (low, high) = (MathF.Min(low, corner.Y), MathF.Max(high, corner.Y));
        var gradient = new Gradient(style.foot ?? style.colour, style.colour, low, high);

        int faceStart = 0;
        foreach (int end in polygonEnds)
        {
            var face = CollectionsMarshal.AsSpan(corners)[faceStart..Math.Abs(end)];
            faceStart = Math.Abs(end);
            if (end < 0) AddLine(face, style.outline is { } outline ? gradient with { Low = outline, High = outline } : gradient, style.lines, transform);
            else
            {
                var normal = GetNormal(face);
                AddFace(face, normal, gradient, style.material, transform);
                if (style.outline is { } lineColour) AddEdges(face, normal, lineColour, style, transform);
            }
        }
        if (style.outline is { } openEdgeColour)
            foreach (var (edge, (_, drawn)) in edges)
                if (!drawn) AddSegment(edge.Item1, edge.Item2, openEdgeColour, style.lines, transform);
    }

    /// <summary>Assigns the mesh to a node, whose renderer may already have materials of its own.</summary>
    public void AddTo(Node node)
    {
        if (IsEmpty) return;
        Mesh.RecalculateBounds();
        var renderer = node.GetOrAdd<Renderer>();
        renderer.mesh = Mesh;
        var materials = renderer.SharedMaterials;
        renderer.SetSharedMaterials(Materials.Select((name, i) => i < materials.Count ? materials[i] : Resources.Find<Material>(name)).ToList());
    }

    /// <summary>Adds a flat face. Its corners are in clockwise order as seen from outside.</summary>
    public void AddFace(params ReadOnlySpan<Vector3> face)
    {
        foreach (var corner in face) corners.Add(corner);
        polygonEnds.Add(corners.Count);
    }

    /// <summary>Adds a flat face that is opaque in the middle and fades out towards its edge.</summary>
    public void AddFadingFace(Vector3 middle, ReadOnlySpan<Vector3> edge)
    {
        fadeCentre = middle;
        for (int i = 0; i < edge.Length; i++) AddFace(middle, edge[i], edge[(i + 1) % edge.Length]);
    }

    /// <summary>Adds a line from point to point.</summary>
    public void AddLine(params ReadOnlySpan<Vector3> points)
    {
        foreach (var point in points) corners.Add(point);
        polygonEnds.Add(-corners.Count);
    }

    readonly record struct Gradient(Colour Low, Colour High, float From, float To)
    {
        public Colour GetColour(float height) => To > From && Low != High ? Colour.Mix(Low, High, (height - From) / (To - From)) : High;
    }

    void AddFace(ReadOnlySpan<Vector3> face, Vector3 normal, in Gradient gradient, string material, in Matrix4x4 transform)
    {
        int first = Mesh.Positions.Count;
        foreach (var corner in face)
        {
            Mesh.Positions.Add(Vector3.Transform(corner, transform));
            Mesh.Colours.Add(fadeCentre == null || corner == fadeCentre ? gradient.GetColour(corner.Y) : gradient.GetColour(corner.Y).Faded(0));
        }
        // Computed from the transformed corners, because scaling a shape changes its normals.
        var transformedNormal = GetNormal(CollectionsMarshal.AsSpan(Mesh.Positions)[first..]);
        for (int i = 0; i < face.Length; i++) Mesh.Normals.Add(transformedNormal);
        EarClipping.Triangulate(face, normal, first, GetPart(material, Primitive.Triangles).Indices);
    }

    void AddLine(ReadOnlySpan<Vector3> points, in Gradient gradient, string material, in Matrix4x4 transform)
    {
        for (int i = 1; i < points.Length; i++) AddSegment(points[i - 1], points[i], gradient.GetColour(points[i].Y), material, transform);
    }

    /// <summary>Draws each edge whose two faces meet at an angle. Edges with only one face are drawn at the end.</summary>
    void AddEdges(ReadOnlySpan<Vector3> face, Vector3 normal, Colour lineColour, in ShapeStyle style, in Matrix4x4 transform)
    {
        for (int i = 0; i < face.Length; i++)
        {
            var (a, b) = (Round(face[i]), Round(face[(i + 1) % face.Length]));
            if (a == b) continue;
            if (!edges.TryGetValue((b, a), out var other) && !edges.TryGetValue((a, b), out other))
            {
                edges[(a, b)] = (normal, false);
                continue;
            }
            if (!other.isDrawn && Rotations.Angle(normal, other.normal) > style.crease) AddSegment(a, b, lineColour, style.lines, transform);
            edges[(a, b)] = edges[(b, a)] = (normal, true);
        }

        static Vector3 Round(Vector3 p) => new(MathF.Round(p.X, 4), MathF.Round(p.Y, 4), MathF.Round(p.Z, 4));
    }

    void AddSegment(Vector3 a, Vector3 b, Colour colour, string material, in Matrix4x4 transform)
    {
        var indices = GetPart(material, Primitive.Lines).Indices;
        foreach (var end in (ReadOnlySpan<Vector3>)[a, b])
        {
            indices.Add(Mesh.Positions.Count);
            Mesh.Positions.Add(Vector3.Transform(end, transform));
            Mesh.Normals.Add(default);
            Mesh.Colours.Add(colour);
        }
    }

    Mesh.Part GetPart(string material, Primitive primitive)
    {
        foreach (var (name, part) in parts)
            if (name == material && part.Primitive == primitive) return part;
        var added = Mesh.AddPart(primitive);
        parts.Add((material, added));
        return added;
    }

    /// <summary>Returns the normal of a flat face, which may be concave.</summary>
    static Vector3 GetNormal(ReadOnlySpan<Vector3> face)
    {
        var sum = Vector3.Zero;
        for (int i = 2; i < face.Length; i++) sum += Vector3.Cross(face[i - 1] - face[0], face[i] - face[0]);
        return sum.Normalized();
    }
}
