using System.Numerics;

namespace Engine.Shapes;

/// <summary>A shape that scene files can use: the element has the name of the type, with a small first letter, and its attributes are the fields. Solids that have a size stand on their origin.</summary>
public abstract class Shape
{
    static Dictionary<string, Type> kinds;

    static Dictionary<string, Type> Kinds => kinds ??= TypeRegistry.All
        .Where(t => t.IsSubclassOf(typeof(Shape)) && !t.IsAbstract)
        .ToDictionary(t => char.ToLowerInvariant(t.Name[0]) + t.Name[1..]);

    public static IEnumerable<string> Names => Kinds.Keys;
    public static Type Find(string name) => Kinds.GetValueOrDefault(name);

    protected internal abstract void Build(MeshBuilder builder);

    /// <summary>Corners of the face on which characters can walk, or null.</summary>
    public virtual Vector3[] WalkableFace => null;
    /// <summary>All walkable faces: those of a hill are several, other shapes have one or none.</summary>
    public virtual IEnumerable<Vector3[]> WalkableFaces => WalkableFace is { } floor ? [floor] : [];

    /// <summary>Whether its obstacle is a cylinder instead of a box.</summary>
    protected virtual bool IsRound => false;

    public NavObstacle AddObstacle(Node node)
    {
        var bounds = CreateMesh().Bounds;
        return (NavObstacle)node.Add(new NavObstacle { centre = bounds.Centre, size = bounds.Size, round = IsRound });
    }

    public virtual Collider AddCollider(Node node)
    {
        var collider = node.Add<MeshCollider>();
        collider.mesh = CreateMesh();
        return collider;
    }

    public Mesh CreateMesh(ShapeStyle? style = null)
    {
        var builder = new MeshBuilder();
        builder.Add(this, style ?? new ShapeStyle(), Matrix4x4.Identity);
        builder.Mesh.RecalculateBounds();
        return builder.Mesh;
    }

    /// <summary>Returns points around a circle of radius 1, clockwise from above. With few points, a flat side faces forward.</summary>
    protected static Vector3[] CreateCircle(int sides)
    {
        var points = new Vector3[Math.Max(sides, 3)];
        for (int i = 0; i < points.Length; i++)
        {
            float angle = (i + 0.5f) / points.Length * MathF.Tau;
            points[i] = new Vector3(MathF.Sin(angle), 0, MathF.Cos(angle));
        }
        return points;
    }

    /// <summary>Connects two rings with the same number of points by faces. These are triangles where a ring is a single point.</summary>
    protected static void AddWall(MeshBuilder builder, ReadOnlySpan<Vector3> low, ReadOnlySpan<Vector3> high, bool closed = true)
    {
        for (int i = 0; i < low.Length - (closed ? 0 : 1); i++)
        {
            int next = (i + 1) % low.Length;
            if (high[i] == high[next]) builder.AddFace(low[i], low[next], high[i]);
            else if (low[i] == low[next]) builder.AddFace(low[i], high[next], high[i]);
            else builder.AddFace(low[i], low[next], high[next], high[i]);
        }
    }

    protected static void AddCap(MeshBuilder builder, ReadOnlySpan<Vector3> ring, bool below)
    {
        if (ring.Length > 1 && ring[0] == ring[1]) return;
        var face = ring.ToArray();
        if (below) Array.Reverse(face);
        builder.AddFace(face);
    }
}
