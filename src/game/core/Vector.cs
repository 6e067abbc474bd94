namespace Clv;

public enum Quadrant { Top, Right, Bottom, Left, Front, Back }

/// <summary>Functions for vectors, mostly conversions between 2D and 3D, the ground plane, viewport and pixels.</summary>
public static class Vector
{
    public static Vector2 Abs(Vector2 v) => Vector2.Abs(v);
    public static Vector3 Abs(Vector3 v) => Vector3.Abs(v);
    /// <summary>Rotates counterclockwise, in degrees.</summary>
    public static Vector2 Rotate(Vector2 v, float angle) => Maths.Rotate2D(v, angle * Rotations.ToRadians);

    /// <summary>Converts viewport coordinates to game pixels.</summary>
    public static Vector2 ToScreen(Vector2 v) => new(v.X * View.width, v.Y * View.height);
    public static Vector2 S(Vector2 v) => ToScreen(v);
    /// <summary>Converts game pixels to viewport coordinates.</summary>
    public static Vector2 ToViewport(Vector2 v) => new(v.X * (1f / View.width), v.Y * (1f / View.height));
    public static Vector2 V(Vector2 v) => ToViewport(v);

    /// <summary>Maps 0 to 1 onto -1 to 1.</summary>
    public static Vector2 ToSigned(Vector2 v) => 2 * v - Vector2.One;
    public static Vector3 ToSigned(Vector3 v) => 2 * v - Vector3.One;
    /// <summary>Maps -1 to 1 onto 0 to 1.</summary>
    public static Vector2 ToUnsigned(Vector2 v) => v / 2 + new Vector2(0.5f);
    public static Vector3 ToUnsigned(Vector3 v) => v / 2 + new Vector3(0.5f);

    public static Vector2 ToVector2(Vector3 v) => new(v.X, v.Y);
    public static Vector3 ToVector3(Vector2 v, float z = 0) => new(v, z);
    public static Vector4 ToVector4(Vector3 v, float w = 0) => new(v, w);
    public static Vector4 V4(Vector3 v, float w = 0) => new(v, w);

    /// <summary>Returns the horizontal components, x and z.</summary>
    public static Vector2 V2(Vector3 v) => new(v.X, v.Z);
    /// <summary>Returns a point of the ground plane at the height y.</summary>
    public static Vector3 V3(Vector2 v, float y = 0) => new(v.X, y, v.Y);

    public static Vector2 Right(Vector2 v) => new(v.Y, -v.X);
    public static Vector2 Left(Vector2 v) => new(-v.Y, v.X);

    /// <summary>Returns the side towards which a vector points. On a diagonal, top and bottom win.</summary>
    public static Quadrant Quadrant(Vector2 v)
    {
        if (MathF.Abs(v.X) > MathF.Abs(v.Y)) return v.X < 0 ? Clv.Quadrant.Left : Clv.Quadrant.Right;
        return v.Y < 0 ? Clv.Quadrant.Bottom : Clv.Quadrant.Top;
    }

    public static void Copy(Vector2 a, ref Vector3 b) => b = new Vector3(a, b.Z);
    public static void Copy(Vector3 a, ref Vector2 b) => b = new Vector2(a.X, a.Y);
}
