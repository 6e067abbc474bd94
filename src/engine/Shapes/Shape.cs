using System.Numerics;

namespace Engine.Shapes;

/// <summary>Something that scene files can stand on a stage: the element's name is the type's, its attributes are the fields. Solids stand on their origin.</summary>
public abstract class Shape
{
    static Dictionary<string, Type> kinds;

    static Dictionary<string, Type> Kinds => kinds ??= TypeRegistry.All
        .Where(t => t.IsSubclassOf(typeof(Shape)) && !t.IsAbstract)
        .ToDictionary(t => char.ToLowerInvariant(t.Name[0]) + t.Name[1..]);

    public static IEnumerable<string> Names => Kinds.Keys;
    public static Type Find(string name) => Kinds.GetValueOrDefault(name);

    protected internal abstract void Build(MeshBuilder to);

    /// <summary>Corners of what one can walk on, or null.</summary>
    public virtual Vector3[] WalkableFace => null;
    /// <summary>The same of what is not flat, piece by piece.</summary>
    public virtual IEnumerable<Vector3[]> WalkableFaces => WalkableFace is { } floor ? [floor] : [];

    /// <summary>Round things are walked around in a circle.</summary>
    protected virtual bool IsRound => false;

    public NavObstacle AddObstacle(Node node)
    {
        var bounds = Mesh().bounds;
        return (NavObstacle)node.Add(new NavObstacle { center = bounds.Center, size = bounds.Size, round = IsRound });
    }

    public virtual Collider AddCollider(Node node)
    {
        var collider = node.Add<MeshCollider>();
        collider.mesh = Mesh();
        return collider;
    }

    public Mesh Mesh(ShapeStyle? look = null)
    {
        var builder = new MeshBuilder();
        builder.Add(this, look ?? new ShapeStyle(), Matrix4x4.Identity);
        builder.Mesh.RecalculateBounds();
        return builder.Mesh;
    }

    /// <summary>Points around a circle of radius 1, clockwise from above, so that a flat side looks forward when there are few.</summary>
    protected static Vector3[] Round(int sides)
    {
        var points = new Vector3[Math.Max(sides, 3)];
        for (int i = 0; i < points.Length; i++)
        {
            float angle = (i + 0.5f) / points.Length * MathF.Tau;
            points[i] = new Vector3(MathF.Sin(angle), 0, MathF.Cos(angle));
        }
        return points;
    }

    /// <summary>Joins two rings of the same number of points by faces; where a ring is one point, the faces are triangles.</summary>
    protected static void Wall(MeshBuilder to, ReadOnlySpan<Vector3> low, ReadOnlySpan<Vector3> high, bool closed = true)
    {
        for (int i = 0; i < low.Length - (closed ? 0 : 1); i++)
        {
            int next = (i + 1) % low.Length;
            if (high[i] == high[next]) to.Face(low[i], low[next], high[i]);
            else if (low[i] == low[next]) to.Face(low[i], high[next], high[i]);
            else to.Face(low[i], low[next], high[next], high[i]);
        }
    }

    protected static void Cap(MeshBuilder to, ReadOnlySpan<Vector3> ring, bool below)
    {
        if (ring.Length > 1 && ring[0] == ring[1]) return;
        var face = ring.ToArray();
        if (below) Array.Reverse(face);
        to.Face(face);
    }
}
