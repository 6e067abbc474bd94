/*
 * Converts colours to hex text, to a packed pair of floats, and to and from hue, saturation and
 * value. ColorToHSV and ColorFromHSV do the arithmetic, and Color2HSV and HSV2Color wrap them to
 * carry alpha along in an HSV. Nothing here keeps state.
 */
namespace Clv;

/// <summary>Hue in degrees (-1 for greys), saturation, value and alpha.</summary>
public class HSV(float h, float s, float v, float a)
{
    public float h = h, s = s, v = v, a = a;
}

public static class ColorUtils
{
    /// <summary>
    /// The casts truncate, so 0.5 becomes 127 and prints as 7F.
    /// </summary>
    public static string ToHex(Colour c) => $"#{(int)(c.R * 255):X2}{(int)(c.G * 255):X2}{(int)(c.B * 255):X2}{(int)(c.A * 255):X2}";
    public static Colour Alpha(float a) => Colour.White with { A = a };
    public static Colour Alpha(Colour c, float a) => c with { A = a };
    public static Colour A(Colour c, float a) => Alpha(c, a);

    public static bool Approximately(Colour a, Colour b) =>
        Maths.Approximately(a.R, b.R) && Maths.Approximately(a.G, b.G) && Maths.Approximately(a.B, b.B) && Maths.Approximately(a.A, b.A);

    /// <summary>Packs four channels of 12 bits into two numbers.</summary>
    public static Vector2 Color2UV(Colour c)
    {
        return new Vector2(Pack(c.R, c.G), Pack(c.B, c.A));
        // With channels from 0 to 1 the result is at most 4095 * 4096 + 4095 = 16777215, which a
        // float still holds exactly.
        static float Pack(float high, float low) => MathF.Floor(high * 4095) * 4096 + MathF.Floor(low * 4095);
    }

    public static void ColorToHSV(Colour color, out float h, out float s, out float v)
    {
        v = Maths.Max(color.R, color.G, color.B);
        float min = Maths.Min(color.R, color.G, color.B), range = v - min;
        (h, s) = (-1, 0);
        // Black and greys leave here, because the divisions by v and range below would otherwise
        // divide by zero.
        if (Maths.Approximately(v, 0) || Maths.Approximately(v, min)) return;
        s = range / v;
        // Exact comparison works because v is a copy of one of the channels.
        if (color.R == v) h = (color.G - color.B) / range;
        else if (color.G == v) h = 2 + (color.B - color.R) / range;
        else h = 4 + (color.R - color.G) / range;
        h *= 60;
        // Reds that lean towards blue come out negative: (1, 0, 0.5) gives -30, which becomes 330.
        if (h < 0) h += 360;
    }

    public static HSV Color2HSV(Colour c)
    {
        ColorToHSV(c, out float h, out float s, out float v);
        return new HSV(h, s, v, c.A);
    }

    public static Colour ColorFromHSV(float h, float s, float v, float a = 1)
    {
        // Greys return before the hue is used, so their hue of -1 does no harm.
        if (s == 0) return new Colour(v, v, v, a);
        // Hue 330 gives sector 5 and f = 0.5; with s and v at 1 the result is (1, 0, 0.5).
        int sector = (int)(h / 60);
        float f = h / 60 - sector;
        float p = v * (1 - s), q = v * (1 - s * f), t = v * (1 - s * (1 - f));
        return sector switch
        {
            0 => new Colour(v, t, p, a),
            1 => new Colour(q, v, p, a),
            2 => new Colour(p, v, t, a),
            3 => new Colour(p, q, v, a),
            4 => new Colour(t, p, v, a),
            _ => new Colour(v, p, q, a),
        };
    }

    public static Colour HSV2Color(HSV c) => ColorFromHSV(c.h, c.s, c.v, c.a);
}
