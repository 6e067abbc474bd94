using System.Numerics;

namespace Engine.Shapes;

/// <summary>A rectangle on the ground. Its size is width and depth.</summary>
public sealed class Plane : Shape
{
    public Vector2 size = Vector2.One;
    public override Vector3[] WalkableFace => [new(size.X / 2, 0, size.Y / 2), new(size.X / 2, 0, -size.Y / 2), new(-size.X / 2, 0, -size.Y / 2), new(-size.X / 2, 0, size.Y / 2)];
    protected internal override void Build(MeshBuilder builder) => builder.AddFace(WalkableFace);
}

/// <summary>A smooth band on the ground through its points: roads, rivers, footpaths.</summary>
public sealed class Ribbon : Shape
{
    /// <summary>Coordinates on the ground: x and z.</summary>
    public Vector2[] points = [];
    public float width = 1;
    /// <summary>Width at the last point, relative to the first.</summary>
    public float end = 1;
    /// <summary>Number of straight segments between two points.</summary>
    public int pieces = 8;

    public override Vector3[] WalkableFace
    {
        get
        {
            var (left, right) = GetEdges();
            return [.. left, .. right.Reverse()];
        }
    }

    protected internal override void Build(MeshBuilder builder)
    {
        var (left, right) = GetEdges();
        for (int i = 1; i < left.Length; i++) builder.AddFace(left[i - 1], left[i], right[i], right[i - 1]);
    }

    (Vector3[] left, Vector3[] right) GetEdges()
    {
        var (left, right) = CreateOffsetLines(CreateCurve(points, pieces), width / 2, end);
        return (Array.ConvertAll(left, ToGround), Array.ConvertAll(right, ToGround));

        static Vector3 ToGround(Vector2 p) => new(p.X, 0, p.Y);
    }

    /// <summary>Returns the lines that run on both sides of a line. Their distance from it changes evenly to <paramref name="end"/> times as much.</summary>
    public static (Vector2[] left, Vector2[] right) CreateOffsetLines(Vector2[] line, float distance, float end = 1)
    {
        int last = line.Length - 1;
        var across = new Vector2[line.Length];
        for (int i = 0; i <= last && last > 0; i++)
        {
            var direction = Vector2.Normalize(line[Math.Min(i + 1, last)] - line[Math.Max(i - 1, 0)]);
            across[i] = new Vector2(direction.Y, -direction.X) * distance * (1 + (end - 1) * i / last);
        }
        return ([.. line.Zip(across, (p, a) => p - a)], [.. line.Zip(across, (p, a) => p + a)]);
    }

    /// <summary>Returns a smooth line (Catmull-Rom spline) through all points, with this many straight segments between two of them.</summary>
    public static Vector2[] CreateCurve(Vector2[] points, int pieces)
    {
        if (points.Length < 2) return points;
        var line = new Vector2[(points.Length - 1) * pieces + 1];
        for (int i = 0; i < line.Length; i++)
        {
            int index = Math.Min(i / pieces, points.Length - 2);
            Vector2 a = points[index], b = points[index + 1], before = index > 0 ? points[index - 1] : a * 2 - b, after = index + 2 < points.Length ? points[index + 2] : b * 2 - a;
            float t = i / (float)pieces - index;
            line[i] = a + t / 2 * (b - before + t * (2 * before - 5 * a + 4 * b - after + t * (3 * (a - b) + after - before)));
        }
        line[^1] = points[^1];
        return line;
    }
}

/// <summary>An upright rectangle that stands on its lower edge. Its size is width and height.</summary>
public sealed class Panel : Shape
{
    public Vector2 size = Vector2.One;
    protected internal override void Build(MeshBuilder builder) =>
        builder.AddFace(new(-size.X / 2, 0, 0), new(-size.X / 2, size.Y, 0), new(size.X / 2, size.Y, 0), new(size.X / 2, 0, 0));
}

/// <summary>A disc on the ground: with a hole it is a ring, with a smaller arc a slice.</summary>
public sealed class Disc : Shape
{
    public float size = 1;
    public float hole;
    public float arc = 360;
    public int sides = 32;

    public override Vector3[] WalkableFace => hole > 0 || arc < 360 ? null : Array.ConvertAll(CreateCircle(sides), p => p * size / 2);

    protected internal override void Build(MeshBuilder builder)
    {
        if (WalkableFace is { } face)
        {
            builder.AddFace(face);
            return;
        }
        var outer = new Vector3[sides + 1];
        for (int i = 0; i <= sides; i++)
        {
            float angle = i * arc / sides * Rotations.ToRadians;
            outer[i] = new Vector3(MathF.Sin(angle), 0, MathF.Cos(angle)) * size / 2;
        }
        if (hole > 0) AddWall(builder, outer, Array.ConvertAll(outer, p => p * hole / size), false);
        else builder.AddFace([Vector3.Zero, .. outer]);
    }
}

/// <summary>A flat face with any corners. Unless it is upright, it can be walkable.</summary>
public sealed class Polygon : Shape
{
    public Vector3[] corners = [];
    public override Vector3[] WalkableFace => corners;
    protected internal override void Build(MeshBuilder builder) => builder.AddFace(corners);
}

/// <summary>An upright outline of x and y, cut from a board: hills, skylines, trees, signs.</summary>
public sealed class Cutout : Shape
{
    public Vector2[] corners = [];
    public float depth;

    protected internal override void Build(MeshBuilder builder) => Extrusion.Build(builder, corners, depth, p => new Vector3(p.X, p.Y, -depth / 2), Axis.Forward);
}

/// <summary>An outline of x and z, raised from the ground: pavements, platforms, pools.</summary>
public sealed class Slab : Shape
{
    public Vector2[] corners = [];
    public float height;

    public override Vector3[] WalkableFace => Array.ConvertAll(corners, p => new Vector3(p.X, height, p.Y));
    protected internal override void Build(MeshBuilder builder) => Extrusion.Build(builder, corners, height, p => new Vector3(p.X, 0, p.Y), Axis.Up);
}

static class Extrusion
{
    /// <summary>The outline may run in either direction.</summary>
    public static void Build(MeshBuilder builder, Vector2[] outline, float depth, Func<Vector2, Vector3> toPoint, Vector3 direction)
    {
        if (outline.Length < 3) return;
        var near = Array.ConvertAll(outline, p => toPoint(p));
        var normal = Vector3.Zero;
        for (int i = 2; i < near.Length; i++) normal += Vector3.Cross(near[i - 1] - near[0], near[i] - near[0]);
        if (Vector3.Dot(normal, direction) > 0) Array.Reverse(near);
        var far = Array.ConvertAll(near, p => p + direction * depth);
        Array.Reverse(far);
        if (depth <= 0)
        {
            builder.AddFace(far);
            return;
        }
        builder.AddFace(near);
        builder.AddFace(far);
        for (int i = 0; i < near.Length; i++)
        {
            int next = (i + 1) % near.Length;
            builder.AddFace(near[next], near[i], near[i] + direction * depth, near[next] + direction * depth);
        }
    }
}

/// <summary>Thin lines from point to point, without faces.</summary>
public sealed class Lines : Shape
{
    public Vector3[] points = [];
    public bool closed;
    protected internal override void Build(MeshBuilder builder) => builder.AddLine(closed && points.Length > 0 ? [.. points, points[0]] : points);
}
