using System.Numerics;

namespace Engine.Shapes;

/// <summary>A solid with a base, a top that may be smaller or wider, and a lean.</summary>
public abstract class TaperedSolid : Shape
{
    public Vector3 size = Vector3.One;
    /// <summary>Width of the top relative to the base; 0 is a point.</summary>
    public float top = 1;
    /// <summary>Offset of the top to the side and forward, in metres.</summary>
    public Vector2 lean;

    protected abstract Vector3[] BaseRing { get; }
    Vector3[] TopRing => Array.ConvertAll(BaseRing, p => p * top + new Vector3(lean.X, size.Y, lean.Y));
    public override Vector3[] WalkableFace => TopRing;

    protected internal override void Build(MeshBuilder builder)
    {
        var (low, high) = (BaseRing, TopRing);
        AddWall(builder, low, high);
        AddCap(builder, high, false);
        AddCap(builder, low, true);
    }
}

public sealed class Box : TaperedSolid
{
    /// <summary>In metres. How much is cut off the upright edges and the edges around the top.</summary>
    public float bevel;

    protected override Vector3[] BaseRing => GetCorners(0);

    Vector3[] GetCorners(float inset)
    {
        float x = size.X / 2 - inset, z = size.Z / 2 - inset, cut = MathF.Min(bevel, MathF.Min(x, z));
        return bevel <= 0
            ? [new(x, 0, z), new(x, 0, -z), new(-x, 0, -z), new(-x, 0, z)]
            : [new(x - cut, 0, z), new(x, 0, z - cut), new(x, 0, cut - z), new(x - cut, 0, -z),
                new(cut - x, 0, -z), new(-x, 0, cut - z), new(-x, 0, z - cut), new(cut - x, 0, z)];
    }

    protected internal override void Build(MeshBuilder builder)
    {
        if (bevel <= 0)
        {
            base.Build(builder);
            return;
        }
        var foot = BaseRing;
        var waist = Lift(foot, size.Y - bevel);
        var rim = Lift(GetCorners(bevel), size.Y);
        AddWall(builder, foot, waist);
        AddWall(builder, waist, rim);
        AddCap(builder, rim, false);
        AddCap(builder, foot, true);

        Vector3[] Lift(Vector3[] ring, float height) =>
            Array.ConvertAll(ring, p => p * (1 + (top - 1) * height / size.Y) + new Vector3(lean.X, size.Y, lean.Y) * (height / size.Y));
    }

    public override Collider AddCollider(Node node)
    {
        if (top != 1 || lean != default) return base.AddCollider(node);
        var box = node.Add<BoxCollider>();
        box.size = size;
        box.centre = new Vector3(0, size.Y / 2, 0);
        return box;
    }
}

public class Prism : TaperedSolid
{
    public int sides = 6;
    protected override bool IsRound => sides > 4;
    protected override Vector3[] BaseRing => Array.ConvertAll(CreateCircle(sides), p => p * size / 2);
}

public sealed class Cylinder : Prism
{
    public Cylinder() => sides = 20;
}

public sealed class Cone : Prism
{
    public Cone() => (sides, top) = (16, 0);
    public override Vector3[] WalkableFace => top > 0 ? base.WalkableFace : null;
}

/// <summary>A ramp that rises forward.</summary>
public sealed class Wedge : Shape
{
    public Vector3 size = Vector3.One;

    public override Vector3[] WalkableFace
    {
        get
        {
            float x = size.X / 2, z = size.Z / 2;
            return [new(x, size.Y, z), new(x, 0, -z), new(-x, 0, -z), new(-x, size.Y, z)];
        }
    }

    protected internal override void Build(MeshBuilder builder)
    {
        var slope = WalkableFace;
        Vector3 right = slope[0] with { Y = 0 }, left = slope[3] with { Y = 0 };
        builder.AddFace(slope);
        builder.AddFace(right, slope[0], slope[3], left);
        builder.AddFace(slope[1], slope[0], right);
        builder.AddFace(left, slope[3], slope[2]);
        builder.AddFace(left, slope[2], slope[1], right);
    }
}

/// <summary>Steps that rise forward. Characters walk on them as on a ramp.</summary>
public sealed class Stairs : Shape
{
    public Vector3 size = new(1, 1, 1.6f);
    public int steps = 8;

    public override Vector3[] WalkableFace => new Wedge { size = size }.WalkableFace;

    protected internal override void Build(MeshBuilder builder)
    {
        float x = size.X / 2, rise = size.Y / steps, tread = size.Z / steps;
        var side = new List<Vector3> { new(0, 0, -size.Z / 2) };
        for (int i = 0; i < steps; i++)
        {
            float z = -size.Z / 2 + i * tread, y = (i + 1) * rise;
            builder.AddFace(new(-x, y - rise, z), new(-x, y, z), new(x, y, z), new(x, y - rise, z));
            builder.AddFace(new(-x, y, z), new(-x, y, z + tread), new(x, y, z + tread), new(x, y, z));
            side.Add(new(0, y, z));
            side.Add(new(0, y, z + tread));
        }
        side.Add(new(0, 0, size.Z / 2));
        builder.AddFace([.. side.Select(p => p with { X = x })]);
        builder.AddFace([.. side.Select(p => p with { X = -x }).Reverse()]);
        float halfDepth = size.Z / 2;
        builder.AddFace(new(x, 0, halfDepth), new(x, size.Y, halfDepth), new(-x, size.Y, halfDepth), new(-x, 0, halfDepth));
        builder.AddFace(new(-x, 0, halfDepth), new(-x, 0, -halfDepth), new(x, 0, -halfDepth), new(x, 0, halfDepth));
    }
}

/// <summary>Ground that rises and falls smoothly from left to right.</summary>
public sealed class Hill : Shape
{
    /// <summary>Coordinates of the surface: x and y.</summary>
    public Vector2[] points = [];
    public float depth = 4;
    /// <summary>Number of straight segments between two points.</summary>
    public int pieces = 6;

    public override IEnumerable<Vector3[]> WalkableFaces
    {
        get
        {
            var line = Ribbon.CreateCurve(points, pieces);
            for (int i = 1; i < line.Length; i++) yield return GetSegment(line[i - 1], line[i]);
        }
    }

    Vector3[] GetSegment(Vector2 a, Vector2 b) => [new(a, -depth / 2), new(a, depth / 2), new(b, depth / 2), new(b, -depth / 2)];

    protected internal override void Build(MeshBuilder builder)
    {
        var line = Ribbon.CreateCurve(points, pieces);
        foreach (var floor in WalkableFaces) builder.AddFace(floor);
        builder.AddFace([.. line.Select(p => new Vector3(p, -depth / 2)), new(line[^1].X, 0, -depth / 2), new(line[0].X, 0, -depth / 2)]);
        builder.AddFace([new(line[0].X, 0, depth / 2), new(line[^1].X, 0, depth / 2), .. line.Reverse().Select(p => new Vector3(p, depth / 2))]);
        foreach (var end in (ReadOnlySpan<Vector2>)[line[0], line[^1]])
            if (end.Y > 0) builder.AddFace(new(end, -depth / 2), new(end.X, 0, -depth / 2), new(end.X, 0, depth / 2), new(end, depth / 2));
    }
}

/// <summary>A ball, or, with few sides and some roughness, a stone or the crown of a tree.</summary>
public sealed class Ball : Shape
{
    public Vector3 size = Vector3.One;
    public int sides = 12;
    /// <summary>How far its corners may deviate, as a fraction of their distance from the centre.</summary>
    public float rough;
    public int seed = 1;

    protected override bool IsRound => true;

    protected internal override void Build(MeshBuilder builder)
    {
        var random = new Random(seed);
        var ring = CreateCircle(sides);
        int rows = Math.Max(sides / 2, 3);
        var previous = CreateRing(0);
        for (int row = 1; row <= rows; row++)
        {
            var next = CreateRing(row);
            AddWall(builder, previous, next);
            previous = next;
        }

        Vector3[] CreateRing(int row)
        {
            float angle = row * MathF.PI / rows;
            float pole = GetRandomScale();
            return Array.ConvertAll(ring, p =>
                new Vector3(0, size.Y / 2, 0) + size / 2 * (row == 0 || row == rows ? pole : GetRandomScale())
                * new Vector3(p.X * MathF.Sin(angle), -MathF.Cos(angle), p.Z * MathF.Sin(angle)) * (row % rows == 0 ? new Vector3(0, 1, 0) : Vector3.One));
        }

        float GetRandomScale() => 1 + rough * (random.NextSingle() * 2 - 1);
    }
}

/// <summary>A profile rotated around the vertical axis: bottles, domes, lampshades.</summary>
public sealed class Lathe : Shape
{
    /// <summary>Distance from the axis and height, from bottom to top.</summary>
    public Vector2[] profile = [];
    public int sides = 16;

    protected override bool IsRound => true;

    protected internal override void Build(MeshBuilder builder)
    {
        var rings = Array.ConvertAll(profile, p => Array.ConvertAll(CreateCircle(sides), r => r * p.X + new Vector3(0, p.Y, 0)));
        for (int i = 1; i < rings.Length; i++) AddWall(builder, rings[i - 1], rings[i]);
        if (rings.Length == 0) return;
        AddCap(builder, rings[0], true);
        AddCap(builder, rings[^1], false);
    }
}

/// <summary>Connects cross-sections along the forward axis: bodies of animals, boats, cars, fish.</summary>
public sealed class Hull : Shape
{
    /// <summary>Position along the axis, height of the centre, width and height; from back to front.</summary>
    public Vector4[] sections = [];
    public int sides = 8;

    protected internal override void Build(MeshBuilder builder)
    {
        if (sections.Length < 2) return;
        var circle = CreateCircle(sides);
        var rings = Array.ConvertAll(sections, s => Array.ConvertAll(circle, p => new Vector3(-p.X * s.Z / 2, s.Y + p.Z * s.W / 2, s.X)));
        for (int i = 1; i < rings.Length; i++) AddWall(builder, rings[i - 1], rings[i]);
        AddCap(builder, rings[0], true);
        AddCap(builder, rings[^1], false);
    }
}

/// <summary>A tube along points: pipes, cables, branches, rails.</summary>
public sealed class Tube : Shape
{
    public Vector3[] points = [];
    public float width = 0.1f;
    /// <summary>Width at the last point, relative to the first.</summary>
    public float end = 1;
    public int sides = 6;

    protected internal override void Build(MeshBuilder builder)
    {
        if (points.Length < 2) return;
        var circle = CreateCircle(sides);
        Vector3[] previous = null;
        var up = MathF.Abs((points[1] - points[0]).Normalized().Y) > 0.99f ? Axis.Forward : Axis.Up;
        var side = Vector3.Zero;
        for (int i = 0; i < points.Length; i++)
        {
            var along = ((points[Math.Min(i + 1, points.Length - 1)] - points[i]).Normalized() + (points[i] - points[Math.Max(i - 1, 0)]).Normalized()).Normalized();
            // The side is carried on from ring to ring, so that the tube never twists. Where the tube turns towards its own "up", the side stays as it was.
            var across = Vector3.Cross(up, along);
            side = (i == 0 || Vector3.Dot(across, side) > 0.01f ? across : side - along * Vector3.Dot(along, side)).Normalized();
            up = Vector3.Cross(along, side);
            float radius = width / 2 * (1 + (end - 1) * i / (points.Length - 1));
            var ring = Array.ConvertAll(circle, p => points[i] + (up * p.Z - side * p.X) * radius);
            if (previous == null) AddCap(builder, ring, true);
            else AddWall(builder, previous, ring);
            previous = ring;
        }
        AddCap(builder, previous, false);
    }
}
