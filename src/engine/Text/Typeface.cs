using System.Numerics;

namespace Engine;

/// <summary>A positioned glyph: its number, the character that it belongs to, and how far it moves the pen.</summary>
readonly record struct ShapedGlyph(uint Glyph, int Cluster, float Advance, Vector2 Offset);

/// <summary>A design in all its weights. All measures are fractions of the em.</summary>
abstract class Typeface
{
    public float Ascent { get; protected init; }
    public float Descent { get; protected init; }
    public float LineHeight { get; protected init; }

    /// <summary>Returns 0 if there is no such glyph.</summary>
    public abstract uint Glyph(int code);
    public abstract float Advance(uint glyph, int weight);
    /// <summary>The area that a glyph covers, relative to its origin.</summary>
    public abstract Rect Extents(uint glyph, int weight);
    /// <summary>Width of the strokes.</summary>
    public abstract float Stem(int weight);
    public abstract Outline Trace(uint glyph, int weight);
    /// <summary>Chooses and positions the glyphs for some characters, in visual order from left to right.</summary>
    public abstract void Shape(ReadOnlySpan<int> codes, bool rightToLeft, int weight, List<ShapedGlyph> into);

    public bool Has(int code) => Glyph(code) != 0;
}
