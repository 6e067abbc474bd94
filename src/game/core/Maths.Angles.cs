namespace Clv;

public static partial class Maths
{
    /// <summary>Counter-clockwise about the origin.</summary>
    public static Vector2 Rotate2D(Vector2 point, float radians)
    {
        var (sin, cos) = MathF.SinCos(radians);
        return new Vector2(point.X * cos - point.Y * sin, point.X * sin + point.Y * cos);
    }

    /// <summary>Less as many full circles as it lies above the reference.</summary>
    public static float Cw(float radians, float reference)
    {
        while (radians > reference) radians -= MathF.Tau;
        return radians;
    }

    /// <summary>Plus as many full circles as it lies below the reference.</summary>
    public static float Ccw(float radians, float reference)
    {
        while (radians < reference) radians += MathF.Tau;
        return radians;
    }

    public static float NormalizeRadians(float radians) => Wrap(radians, MathF.Tau);
    public static float NormalizeDegrees(float degrees) => Wrap(degrees, 360);

    /// <summary>The same heading, from above -180 to 180.</summary>
    public static float DeflectionAngle(float degrees)
    {
        degrees = NormalizeDegrees(degrees);
        return degrees > 180 ? degrees - 360 : degrees;
    }

    /// <summary>Which way round is shorter: 1 for rising degrees, -1 for falling ones, 0 when already there.</summary>
    public static int Turn(float a, float b, float epsilon)
    {
        a = NormalizeDegrees(a);
        b = NormalizeDegrees(b);
        return MathF.Abs(b - a) < epsilon ? 0 : Shorter(a, b);
    }

    /// <summary>Turns by at most so many degrees. The result may lie outside of one circle, so that it never jumps.</summary>
    public static float RotateTowards(float a, float b, float max, int turn, float epsilon)
    {
        a = NormalizeDegrees(a);
        b = NormalizeDegrees(b);
        if (MathF.Abs(b - a) < epsilon) return b;
        if (turn == 0) turn = Shorter(a, b);
        if (turn < 0 && b > a) b -= 360;
        else if (turn > 0 && b < a) b += 360;
        return MathF.Abs(b - a) <= max ? b : a + Sign(b - a) * max;
    }

    static int Shorter(float a, float b)
    {
        if (a < b) return b - a <= 180 ? 1 : -1;
        return a - b <= 180 ? -1 : 1;
    }

    static float Wrap(float angle, float circle)
    {
        angle %= circle;
        if (angle < 0) angle += circle;
        // A tiny negative angle rounds up to the full circle.
        return angle >= circle ? 0 : angle;
    }
}
