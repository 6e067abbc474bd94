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
    /// <summary>If set, the edges are drawn as thin lines in this colour.</summary>
    public Colour? outline;
    /// <summary>In degrees. Edges between faces that meet at a smaller angle are not drawn.</summary>
    public float crease = 28;
    public string material = "Solid";
    public string lines = "Line";
}

/// <summary>Combines shapes into one mesh, with one part for each material and one for its lines.</summary>
public sealed class MeshBuilder
{
    readonly List<(string material, Mesh.Part part)> parts = [];
    readonly List<Vector3> corners = [];
    readonly List<int> ends = [];
    readonly Dictionary<(Vector3, Vector3), (Vector3 normal, bool drawn)> edges = [];

    Vector3? heart;

    public Mesh Mesh { get; } = new();
    /// <summary>Names of the materials, one for each part of the mesh.</summary>
    public IEnumerable<string> Materials => parts.Select(p => p.material);
    public bool IsEmpty => Mesh.positions.Count == 0;

    /// <summary>Adds a shape. Compiled with full optimisation from the start: when the runtime replaced this method during one of its loops, it was seen to continue in the wrong place.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Add(Shape shape, in ShapeStyle look, in Matrix4x4 place)
    {
        corners.Clear();
        ends.Clear();
        edges.Clear();
        heart = null;
        shape.Build(this);
        float low = float.MaxValue, high = float.MinValue;
        foreach (var corner in corners) (low, high) = (MathF.Min(low, corner.Y), MathF.Max(high, corner.Y));
        var shade = new Shade(look.foot ?? look.colour, look.colour, low, high);

        int from = 0;
        foreach (int end in ends)
        {
            var face = CollectionsMarshal.AsSpan(corners)[from..Math.Abs(end)];
            from = Math.Abs(end);
            if (end < 0) AddLine(face, look.outline is { } own ? shade with { Low = own, High = own } : shade, look.lines, place);
            else
            {
                var normal = NormalOf(face);
                AddFace(face, normal, shade, look.material, place);
                if (look.outline is { } line) AddEdges(face, normal, line, look, place);
            }
        }
        if (look.outline is { } open)
            foreach (var (edge, (_, drawn)) in edges)
                if (!drawn) Draw(edge.Item1, edge.Item2, open, look.lines, place);
    }

    /// <summary>Assigns the mesh to a node, whose renderer may already have materials of its own.</summary>
    public void AddTo(Node node)
    {
        if (IsEmpty) return;
        Mesh.RecalculateBounds();
        var renderer = node.GetOrAdd<Renderer>();
        renderer.mesh = Mesh;
        var given = renderer.SharedMaterials;
        renderer.SetSharedMaterials(Materials.Select((name, i) => i < given.Count ? given[i] : Resources.Find<Material>(name)).ToList());
    }

    /// <summary>Adds a flat face. Its corners are in clockwise order as seen from outside.</summary>
    public void Face(params ReadOnlySpan<Vector3> face)
    {
        foreach (var corner in face) corners.Add(corner);
        ends.Add(corners.Count);
    }

    /// <summary>Adds a flat face that is opaque in the middle and fades out towards its edge.</summary>
    public void Fade(Vector3 middle, ReadOnlySpan<Vector3> edge)
    {
        heart = middle;
        for (int i = 0; i < edge.Length; i++) Face(middle, edge[i], edge[(i + 1) % edge.Length]);
    }

    /// <summary>Adds a line from point to point.</summary>
    public void Line(params ReadOnlySpan<Vector3> points)
    {
        foreach (var point in points) corners.Add(point);
        ends.Add(-corners.Count);
    }

    readonly record struct Shade(Colour Low, Colour High, float From, float To)
    {
        public Colour At(float height) => To > From && Low != High ? Colour.Mix(Low, High, (height - From) / (To - From)) : High;
    }

    void AddFace(ReadOnlySpan<Vector3> face, Vector3 normal, in Shade shade, string material, in Matrix4x4 place)
    {
        int first = Mesh.positions.Count;
        foreach (var corner in face)
        {
            Mesh.positions.Add(Vector3.Transform(corner, place));
            Mesh.colours.Add(heart == null || corner == heart ? shade.At(corner.Y) : shade.At(corner.Y).Faded(0));
        }
        // Computed from the transformed corners, because scaling a shape changes its normals.
        var placed = NormalOf(CollectionsMarshal.AsSpan(Mesh.positions)[first..]);
        for (int i = 0; i < face.Length; i++) Mesh.normals.Add(placed);
        EarClipping.Triangulate(face, normal, first, Part(material, Primitive.Triangles).indices);
    }

    void AddLine(ReadOnlySpan<Vector3> points, in Shade shade, string material, in Matrix4x4 place)
    {
        for (int i = 1; i < points.Length; i++) Draw(points[i - 1], points[i], shade.At(points[i].Y), material, place);
    }

    /// <summary>Draws each edge whose two faces meet at an angle. Edges with only one face are drawn at the end.</summary>
    void AddEdges(ReadOnlySpan<Vector3> face, Vector3 normal, Colour line, in ShapeStyle look, in Matrix4x4 place)
    {
        for (int i = 0; i < face.Length; i++)
        {
            var (a, b) = (Rounded(face[i]), Rounded(face[(i + 1) % face.Length]));
            if (a == b) continue;
            if (!edges.TryGetValue((b, a), out var other) && !edges.TryGetValue((a, b), out other))
            {
                edges[(a, b)] = (normal, false);
                continue;
            }
            if (!other.drawn && Rotations.Angle(normal, other.normal) > look.crease) Draw(a, b, line, look.lines, place);
            edges[(a, b)] = edges[(b, a)] = (normal, true);
        }

        static Vector3 Rounded(Vector3 p) => new(MathF.Round(p.X, 4), MathF.Round(p.Y, 4), MathF.Round(p.Z, 4));
    }

    void Draw(Vector3 a, Vector3 b, Colour colour, string material, in Matrix4x4 place)
    {
        var indices = Part(material, Primitive.Lines).indices;
        foreach (var end in (ReadOnlySpan<Vector3>)[a, b])
        {
            indices.Add(Mesh.positions.Count);
            Mesh.positions.Add(Vector3.Transform(end, place));
            Mesh.normals.Add(default);
            Mesh.colours.Add(colour);
        }
    }

    Mesh.Part Part(string material, Primitive primitive)
    {
        foreach (var (name, part) in parts)
            if (name == material && part.primitive == primitive) return part;
        var made = Mesh.AddPart(primitive);
        parts.Add((material, made));
        return made;
    }

    /// <summary>Returns the normal of a flat face, which may be concave.</summary>
    static Vector3 NormalOf(ReadOnlySpan<Vector3> face)
    {
        var sum = Vector3.Zero;
        for (int i = 2; i < face.Length; i++) sum += Vector3.Cross(face[i - 1] - face[0], face[i] - face[0]);
        return sum.Normalized();
    }
}
