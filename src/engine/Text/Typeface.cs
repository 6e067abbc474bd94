using System.Numerics;

namespace Engine;

/// <summary>A positioned glyph: its number, the index of its character, how far it moves the pen, and its offset from where the pen was before.</summary>
readonly record struct ShapedGlyph(uint Glyph, int Cluster, float Advance, Vector2 Offset);

/// <summary>A design in all its weights. All measures are fractions of the em.</summary>
abstract class Typeface
{
    public float Ascent { get; protected init; }
    public float Descent { get; protected init; }
    public float LineHeight { get; protected init; }

    /// <summary>Returns 0 if there is no such glyph.</summary>
    public abstract uint GetGlyph(int code);
    public abstract float GetAdvance(uint glyph, int weight);
    /// <summary>Returns the area that a glyph covers, relative to its origin.</summary>
    public abstract Rect GetExtents(uint glyph, int weight);
    public abstract float GetStrokeWidth(int weight);
    public abstract Outline GetOutline(uint glyph, int weight);
    /// <summary>Chooses and positions the glyphs for some characters, in visual order from left to right.</summary>
    public abstract void Shape(ReadOnlySpan<int> codes, bool rightToLeft, int weight, List<ShapedGlyph> glyphs);

    public bool Has(int code) => GetGlyph(code) != 0;
}
