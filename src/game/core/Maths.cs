/*
 * Small numeric helpers for remapping, limiting, rounding, easing, averaging and
 * culture-independent number text. Each method works from its arguments alone and stores nothing,
 * so calls can come in any order. The angle and motion code of this class takes its directions
 * from Sign, and the noise tables wrap their indices with Mod. Interval widths and step sizes are
 * used as divisors, so callers must not pass zero for them.
 */
using System.Globalization;

namespace Clv;

/// <summary>Functions for numbers and vectors, and for reading and writing numbers independently of the system's language.</summary>
public static partial class Maths
{
    /// <summary>
    /// Nothing is clamped, so a value outside the first range lands outside the second: Remap(15,
    /// 0, 10, 0, 100) gives 150.
    /// </summary>
    public static float Remap(float value, float from1, float to1, float from2, float to2) =>
        (value - from1) / (to1 - from1) * (to2 - from2) + from2;

    public static float Normalize(float v, float min, float max) => (v - min) / (max - min);

    /// <summary>Returns 1 or -1. 0 counts as positive.</summary>
    public static int Sign(float v) => v >= 0 ? 1 : -1;

    public static float ClampMagnitude(float v, float magnitude) => Sign(v) * MathF.Min(MathF.Abs(v), magnitude);
    /// <summary>
    /// Shrinks towards zero without crossing it: -7 reduced by 5 gives -2, and 3 reduced by 5 gives
    /// 0.
    /// </summary>
    public static float ReduceMagnitude(float magnitude, float reduction) => Sign(magnitude) * MathF.Max(MathF.Abs(magnitude) - reduction, 0);
    public static bool NearZero(float v, float epsilon) => MathF.Abs(v) < epsilon;
    public static float QuantizeZero(float v, float epsilon) => NearZero(v, epsilon) ? 0 : v;

    /// <summary>Whether two numbers are equal within the precision of a float.</summary>
    public static bool Approximately(float a, float b) =>
        MathF.Abs(b - a) < MathF.Max(0.000001f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), float.Epsilon * 8);

    /// <summary>Returns the remainder, which is never negative. Returns a when b is 0.</summary>
    public static int Mod(int a, int b)
    {
        if (b == 0) return a;
        // The long avoids overflow for int.MinValue, both in the remainder by -1 and in the
        // absolute value of b. For -1 and 5 the remainder is -1, and adding 5 gives 4.
        long remainder = (long)a % b;
        return (int)(remainder < 0 ? remainder + Math.Abs((long)b) : remainder);
    }

    public static float Min(params ReadOnlySpan<float> elements)
    {
        // Seeding with the first element means that an empty list throws.
        float min = elements[0];
        foreach (float e in elements)
            if (e < min) min = e;
        return min;
    }

    public static float Max(params ReadOnlySpan<float> elements)
    {
        float max = elements[0];
        foreach (float e in elements)
            if (e > max) max = e;
        return max;
    }

    public static float Smooth(float a, float b, float v)
    {
        // Same curve as Lerp.EaseOut, slow and then fast: v = 0.5 weighs b by about 0.29. Here v
        // is not clamped, so the caller keeps it from 0 to 1.
        float weight = 1 - MathF.Cos(v * MathF.PI / 2);
        return weight * b + (1 - weight) * a;
    }

    /// <summary>Limits x to n with a smooth transition: about x for small values, and n from 2n on.</summary>
    public static float SmoothCutoff(float x, float n)
    {
        // x stops counting at 2n, the top of the parabola, beyond which the result would fall
        // again. With n = 10, x = 10 leaves 0.5 and gives 7.5.
        float remainingFraction = 1 - MathF.Min(x, 2 * n) / (2 * n);
        return n * (1 - remainingFraction * remainingFraction);
    }

    public static int Truncate(float v) => (int)v;
    public static float Fraction(float v) => v - MathF.Truncate(v);
    /// <summary>
    /// The remainder is taken in double before narrowing, which keeps the fraction of large values
    /// precise. It has the sign of v.
    /// </summary>
    public static float Fraction(double v) => (float)(v % 1);

    /// <summary>
    /// Halves go to the even multiple: with q = 1, 2.5 gives 2 and 3.5 gives 4. A given func
    /// replaces this rounding and receives v in units of q.
    /// </summary>
    public static float Quantize(float v, float q, Func<float, float> func = null) =>
        (func == null ? MathF.Round(v / q, MidpointRounding.ToEven) : func(v / q)) * q;

    /// <summary>
    /// One wave per unit of v, starting at its lowest point: 0 at v = 0, 1 at 0.5, and 0 again at
    /// 1.
    /// </summary>
    public static float CosineNormalized(float v) => MathF.Cos(MathF.Tau * v + MathF.PI) / 2 + 0.5f;

    public static float Average(IEnumerable<float> values)
    {
        float sum = 0;
        int count = 0;
        foreach (float v in values)
        {
            sum += v;
            count++;
        }
        return count > 0 ? sum / count : throw new InvalidOperationException("empty collection");
    }

    public static float Median(IEnumerable<float> values)
    {
        var sorted = values.Order().ToArray();
        if (sorted.Length == 0) throw new InvalidOperationException("empty collection");
        // An even count has two middle values, which are averaged: 1, 2, 3, 10 gives 2.5.
        int middle = sorted.Length / 2;
        return sorted.Length % 2 == 1 ? sorted[middle] : (sorted[middle - 1] + sorted[middle]) / 2;
    }

    // ---- componentwise

    public static Vector2 PointwiseProduct(Vector2 a, Vector2 b) => a * b;
    public static Vector3 PointwiseProduct(Vector3 a, Vector3 b) => a * b;
    public static Vector2 PointwiseMax(Vector2 a, Vector2 b) => Vector2.Max(a, b);
    public static Vector3 PointwiseMax(Vector3 a, Vector3 b) => Vector3.Max(a, b);
    public static Vector4 PointwiseMax(Vector4 a, Vector4 b) => Vector4.Max(a, b);
    public static Vector2 PointwiseMin(Vector2 a, Vector2 b) => Vector2.Min(a, b);
    public static Vector3 PointwiseMin(Vector3 a, Vector3 b) => Vector3.Min(a, b);
    public static Vector4 PointwiseMin(Vector4 a, Vector4 b) => Vector4.Min(a, b);

    // ---- text

    /// <summary>Reads a number independently of the system's language. Null is 0.</summary>
    public static float ToFloat(string text) =>
        text == null ? 0 : float.Parse(text, NumberStyles.Float | NumberStyles.AllowThousands, CultureInfo.InvariantCulture);

    public static string ToStringInvariant(float f) => f.ToString("G7", CultureInfo.InvariantCulture);
    public static string ToStringInvariant(double d) => d.ToString("G15", CultureInfo.InvariantCulture);
}
