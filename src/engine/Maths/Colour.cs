/*
 * Holds a colour as four floats and converts it to and from vectors and hex text. Arithmetic goes
 * through Vector4 and isn't clamped, so results may leave 0 to 1; only Mix limits its fraction,
 * and ToString limits each channel.
 */
using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>Red, green, blue and alpha, normally from 0 to 1.</summary>
public record struct Colour(float R, float G, float B, float A = 1)
{
    public static readonly Colour White = new(1, 1, 1);
    public static readonly Colour Black = new(0, 0, 0);
    public static readonly Colour Clear = new(0, 0, 0, 0);

    public readonly Vector4 Vector => new(R, G, B, A);
    /// <summary>
    /// Multiplies the present alpha instead of replacing it: 0.5 faded by 0.5 gives 0.25.
    /// </summary>
    public readonly Colour Faded(float alpha) => this with { A = A * alpha };
    public readonly Colour Dimmed(float factor) => new(R * factor, G * factor, B * factor, A);
    public static Colour Mix(Colour a, Colour b, float fraction) => From(Vector4.Lerp(a.Vector, b.Vector, Math.Clamp(fraction, 0, 1)));
    public static Colour From(Vector4 v) => new(v.X, v.Y, v.Z, v.W);
    public static Colour operator *(Colour a, Colour b) => From(a.Vector * b.Vector);

    /// <summary>Reads "#rgb", "#rrggbb" or "#rrggbbaa", with or without "#".</summary>
    public static bool TryParse(string text, out Colour colour)
    {
        // Callers get white on failure, also for null, which becomes an empty text and fails the
        // length check.
        colour = White;
        string hex = text?.Trim().TrimStart('#') ?? "";
        // Short forms grow step by step: "f80" becomes "ff8800", then "ff8800ff", which is opaque.
        if (hex.Length == 3) hex = string.Concat(hex.Select(c => new string(c, 2)));
        if (hex.Length == 6) hex += "ff";
        if (hex.Length != 8 || !uint.TryParse(hex, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out uint n)) return false;
        colour = new Colour((n >> 24) / 255f, (n >> 16 & 255) / 255f, (n >> 8 & 255) / 255f, (n & 255) / 255f);
        return true;
    }

    public static Colour Parse(string text) => TryParse(text, out var colour) ? colour : throw new FormatException($"\"{text}\" is not a colour");

    public override readonly string ToString()
    {
        // Rounding, not truncating, lets a colour read by TryParse return to the same bytes.
        static int ToByte(float v) => (int)MathF.Round(Math.Clamp(v, 0, 1) * 255);
        return $"#{ToByte(R):x2}{ToByte(G):x2}{ToByte(B):x2}{ToByte(A):x2}";
    }
}
