using System.Numerics;

namespace Engine;

/// <summary>A letter in its place: which one, whose it is, and how far the pen moves.</summary>
readonly record struct ShapedGlyph(uint Glyph, int Cluster, float Advance, Vector2 Offset);

/// <summary>Letters of one design at every weight. Everything is told in shares of the em.</summary>
abstract class Typeface
{
    public float Ascent { get; protected init; }
    public float Descent { get; protected init; }
    public float LineHeight { get; protected init; }

    /// <summary>0 when there is no such letter.</summary>
    public abstract uint Glyph(int code);
    public abstract float Advance(uint glyph, int weight);
    /// <summary>Where the letter is drawn, from its origin.</summary>
    public abstract Rect Extents(uint glyph, int weight);
    /// <summary>How wide the strokes are.</summary>
    public abstract float Stem(int weight);
    public abstract Outline Trace(uint glyph, int weight);
    /// <summary>Chooses and places the letters of a stretch of text, from left to right as they are seen.</summary>
    public abstract void Shape(ReadOnlySpan<int> codes, bool rightToLeft, int weight, List<ShapedGlyph> into);

    public bool Has(int code) => Glyph(code) != 0;
}
