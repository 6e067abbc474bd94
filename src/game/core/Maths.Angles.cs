namespace Clv;

public static partial class Maths
{
    /// <summary>Rotates counterclockwise around the origin.</summary>
    public static Vector2 Rotate2D(Vector2 point, float radians)
    {
        var (sin, cos) = MathF.SinCos(radians);
        return new Vector2(point.X * cos - point.Y * sin, point.X * sin + point.Y * cos);
    }

    /// <summary>Subtracts full circles until the angle is not above the reference.</summary>
    public static float Cw(float radians, float reference)
    {
        while (radians > reference) radians -= MathF.Tau;
        return radians;
    }

    /// <summary>Adds full circles until the angle is not below the reference.</summary>
    public static float Ccw(float radians, float reference)
    {
        while (radians < reference) radians += MathF.Tau;
        return radians;
    }

    public static float NormalizeRadians(float radians) => Wrap(radians, MathF.Tau);
    public static float NormalizeDegrees(float degrees) => Wrap(degrees, 360);

    /// <summary>Returns the same direction, from above -180 to 180 degrees.</summary>
    public static float DeflectionAngle(float degrees)
    {
        degrees = NormalizeDegrees(degrees);
        return degrees > 180 ? degrees - 360 : degrees;
    }

    /// <summary>Returns the direction of the shorter turn from a to b: 1 for increasing degrees, -1 for decreasing ones, 0 when the two angles, converted to 0 to 360, differ by less than epsilon.</summary>
    public static int Turn(float a, float b, float epsilon)
    {
        a = NormalizeDegrees(a);
        b = NormalizeDegrees(b);
        return MathF.Abs(b - a) < epsilon ? 0 : GetShorterTurn(a, b);
    }

    /// <summary>Turns from a towards b by at most <paramref name="max"/> degrees, in the direction of <paramref name="turn"/>; 0 takes the shorter one. The result may be below 0 or above 360.</summary>
    public static float RotateTowards(float a, float b, float max, int turn, float epsilon)
    {
        a = NormalizeDegrees(a);
        b = NormalizeDegrees(b);
        if (MathF.Abs(b - a) < epsilon) return b;
        if (turn == 0) turn = GetShorterTurn(a, b);
        if (turn < 0 && b > a) b -= 360;
        else if (turn > 0 && b < a) b += 360;
        return MathF.Abs(b - a) <= max ? b : a + Sign(b - a) * max;
    }

    static int GetShorterTurn(float a, float b)
    {
        if (a < b) return b - a <= 180 ? 1 : -1;
        return a - b <= 180 ? -1 : 1;
    }

    static float Wrap(float angle, float circle)
    {
        angle %= circle;
        if (angle < 0) angle += circle;
        // Adding 360 to a tiny negative angle gives exactly 360.
        return angle >= circle ? 0 : angle;
    }
}
