using System.Numerics;

namespace Engine.Shapes;

/// <summary>Lies on the ground: width and depth.</summary>
public sealed class Plane : Shape
{
    public Vector2 size = Vector2.One;
    public override Vector3[] Floor => [new(size.X / 2, 0, size.Y / 2), new(size.X / 2, 0, -size.Y / 2), new(-size.X / 2, 0, -size.Y / 2), new(-size.X / 2, 0, size.Y / 2)];
    protected internal override void Build(Modeller to) => to.Face(Floor);
}

/// <summary>Stands upright on its lower edge: width and height.</summary>
public sealed class Panel : Shape
{
    public Vector2 size = Vector2.One;
    protected internal override void Build(Modeller to) =>
        to.Face(new(-size.X / 2, 0, 0), new(-size.X / 2, size.Y, 0), new(size.X / 2, size.Y, 0), new(size.X / 2, 0, 0));
}

/// <summary>Lies on the ground; with a hole it is a ring, with a smaller arc a slice.</summary>
public sealed class Disc : Shape
{
    public float size = 1;
    public float hole;
    public float arc = 360;
    public int sides = 32;

    public override Vector3[] Floor => hole > 0 || arc < 360 ? null : Array.ConvertAll(Round(sides), p => p * size / 2);

    protected internal override void Build(Modeller to)
    {
        if (Floor is { } whole)
        {
            to.Face(whole);
            return;
        }
        var outer = new Vector3[sides + 1];
        for (int i = 0; i <= sides; i++)
        {
            float angle = i * arc / sides * Turns.ToRadians;
            outer[i] = new Vector3(MathF.Sin(angle), 0, MathF.Cos(angle)) * size / 2;
        }
        if (hole > 0) Wall(to, outer, Array.ConvertAll(outer, p => p * hole / size), false);
        else to.Face([Vector3.Zero, .. outer]);
    }
}

/// <summary>A flat face with any corners; where it lies level enough, one can walk on it.</summary>
public sealed class Polygon : Shape
{
    public Vector3[] corners = [];
    public override Vector3[] Floor => corners;
    protected internal override void Build(Modeller to) => to.Face(corners);
}

/// <summary>An outline of across and up, cut from a board: hills, skylines, trees, signs.</summary>
public sealed class Cutout : Shape
{
    public Vector2[] corners = [];
    public float depth;

    protected internal override void Build(Modeller to) => Extrusion.Build(to, corners, depth, p => new Vector3(p.X, p.Y, -depth / 2), Axis.Forward);
}

/// <summary>An outline of across and forward, raised from the ground: pavements, platforms, pools.</summary>
public sealed class Slab : Shape
{
    public Vector2[] corners = [];
    public float height;

    public override Vector3[] Floor => Array.ConvertAll(corners, p => new Vector3(p.X, height, p.Y));
    protected internal override void Build(Modeller to) => Extrusion.Build(to, corners, height, p => new Vector3(p.X, 0, p.Y), Axis.Up);
}

static class Extrusion
{
    /// <summary>The outline may run either way round.</summary>
    public static void Build(Modeller to, Vector2[] outline, float depth, Func<Vector2, Vector3> stand, Vector3 along)
    {
        if (outline.Length < 3) return;
        var near = Array.ConvertAll(outline, p => stand(p));
        var normal = Vector3.Zero;
        for (int i = 2; i < near.Length; i++) normal += Vector3.Cross(near[i - 1] - near[0], near[i] - near[0]);
        if (Vector3.Dot(normal, along) > 0) Array.Reverse(near);
        var far = Array.ConvertAll(near, p => p + along * depth);
        Array.Reverse(far);
        if (depth <= 0)
        {
            to.Face(far);
            return;
        }
        to.Face(near);
        to.Face(far);
        for (int i = 0; i < near.Length; i++)
        {
            int next = (i + 1) % near.Length;
            to.Face(near[next], near[i], near[i] + along * depth, near[next] + along * depth);
        }
    }
}

/// <summary>Thin lines from point to point, without faces.</summary>
public sealed class Lines : Shape
{
    public Vector3[] points = [];
    public bool closed;
    protected internal override void Build(Modeller to) => to.Line(closed && points.Length > 0 ? [.. points, points[0]] : points);
}
