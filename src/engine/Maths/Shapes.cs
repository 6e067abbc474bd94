/*
 * Holds the value types for boxes, rectangles and rays. A box is stored as its centre and half its
 * size, so overlap tests and transformations need no corners; operations that combine boxes go
 * through the corners and back with Between. A rectangle is stored as its lower corner and size,
 * and its other values are derived on demand.
 */
using System.Numerics;

namespace Engine;

/// <summary>An axis-aligned box.</summary>
public struct Bounds(Vector3 centre, Vector3 size)
{
    public Vector3 Centre = centre;
    public Vector3 Extents = size / 2;

    public Vector3 Size { readonly get => Extents * 2; set => Extents = value / 2; }
    public readonly Vector3 Min => Centre - Extents;
    public readonly Vector3 Max => Centre + Extents;

    public static Bounds Between(Vector3 min, Vector3 max) => new((min + max) / 2, max - min);
    public readonly bool Contains(Vector3 p)
    {
        // Folds all eight octants into one, so one comparison per axis covers both faces. Points
        // on a face count as inside.
        var d = Vector3.Abs(p - Centre);
        return d.X <= Extents.X && d.Y <= Extents.Y && d.Z <= Extents.Z;
    }
    public readonly bool Intersects(Bounds other)
    {
        var d = Vector3.Abs(other.Centre - Centre);
        var e = Extents + other.Extents;
        return d.X <= e.X && d.Y <= e.Y && d.Z <= e.Z;
    }
    public readonly Vector3 ClosestPoint(Vector3 p) => Vector3.Clamp(p, Min, Max);
    /// <summary>
    /// The box only grows, so start from one of the points: a default box would keep the origin
    /// inside.
    /// </summary>
    public readonly Bounds Including(Vector3 p) => Between(Vector3.Min(Min, p), Vector3.Max(Max, p));
    public readonly Bounds Including(Bounds b) => Between(Vector3.Min(Min, b.Min), Vector3.Max(Max, b.Max));

    /// <summary>Returns the axis-aligned box around this one after a transformation.</summary>
    public readonly Bounds Transformed(in Matrix4x4 m)
    {
        var e = Extents;
        // Each matrix row is the image of one axis; absolute values add up the furthest reach.
        // Extents (1, 2, 3) turned 90 degrees about Y become (3, 2, 1). Translation affects only
        // the centre.
        return new Bounds
        {
            Centre = Vector3.Transform(Centre, m),
            Extents = Vector3.Abs(new Vector3(m.M11, m.M12, m.M13)) * e.X
                + Vector3.Abs(new Vector3(m.M21, m.M22, m.M23)) * e.Y
                + Vector3.Abs(new Vector3(m.M31, m.M32, m.M33)) * e.Z,
        };
    }
}

/// <summary>A rectangle by its lower left corner and size.</summary>
public record struct Rect(float X, float Y, float Width, float Height)
{
    public readonly float Right => X + Width;
    public readonly float Top => Y + Height;
    public readonly Vector2 Min => new(X, Y);
    public readonly Vector2 Max => new(Right, Top);
    public readonly Vector2 Centre => new(X + Width / 2, Y + Height / 2);
    public readonly Vector2 Size => new(Width, Height);
    public static Rect Between(Vector2 min, Vector2 max) => new(min.X, min.Y, max.X - min.X, max.Y - min.Y);
    /// <summary>
    /// The right and top edges are excluded, so a point on the border of two adjoining rectangles
    /// belongs to just one.
    /// </summary>
    public readonly bool Contains(Vector2 p) => p.X >= X && p.X < Right && p.Y >= Y && p.Y < Top;
    /// <summary>Returns the rectangle that both of them cover. If they do not overlap, its width or its height is 0.</summary>
    public readonly Rect Intersection(Rect r) => Between(Vector2.Max(Min, r.Min), Vector2.Max(Vector2.Min(Max, r.Max), Vector2.Max(Min, r.Min)));
    public readonly bool Intersects(Rect r) => r.X < Right && r.Right > X && r.Y < Top && r.Top > Y;
}

/// <summary>A line that starts at a point and has no end.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    /// <summary>
    /// The distance counts in lengths of Direction, which is not normalised here.
    /// </summary>
    public Vector3 GetPoint(float distance) => Origin + Direction * distance;
}
