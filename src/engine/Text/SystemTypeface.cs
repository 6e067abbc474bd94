using System.Numerics;
using HarfBuzzSharp;

namespace Engine;

/// <summary>A typeface of the system. All weights are calculated from a regular and a bold font.</summary>
sealed class SystemTypeface : Typeface
{
    /// <summary>Stroke widths of the weights 100 to 300 at the indices 1 to 3, as fractions of the em.</summary>
    static readonly float[] lightStems = [0, 0.02f, 0.034f, 0.053f];
    /// <summary>Interpolation from regular (0) to bold (1) for the weights 400 to 900.</summary>
    static readonly float[] shares = [0, 0.35f, 0.68f, 1, 1.3f, 1.55f];
    /// <summary>The first of these characters that the font has shows how wide its strokes are.</summary>
    const string Samples = "lاו一เI";

    static readonly HarfBuzzSharp.Buffer buffer = new();
    // Without ligatures each character has a glyph of its own, so that effects can move it.
    static readonly Feature[] features = [new(Tag.Parse("liga"), 0), new(Tag.Parse("clig"), 0)];

    readonly FontFile regular, bold;
    readonly float regularStem, boldStem;

    public SystemTypeface(FontFile regular, FontFile bold)
    {
        this.regular = regular;
        // Glyphs can only be matched if they have the same numbers in both fonts.
        if (bold?.GlyphCount == regular.GlyphCount) this.bold = bold;
        Ascent = regular.Ascent;
        Descent = regular.Descent;
        LineHeight = regular.Ascent - regular.Descent + regular.LineGap;
        uint sample = Samples.Select(c => regular.Glyph(c)).FirstOrDefault(g => g != 0);
        regularStem = sample == 0 ? 0.085f : regular.Trace(sample).Stem;
        boldStem = this.bold == null || sample == 0 ? 0.15f : bold.Trace(sample).Stem;
    }

    public override float Stem(int weight) => regularStem + (boldStem - regularStem) * Share(weight);

    float Share(int weight)
    {
        int step = Math.Clamp(weight / 100, 1, 9);
        return step >= 4 ? shares[step - 4] : MathF.Min((lightStems[step] - regularStem) / (boldStem - regularStem), 0);
    }

    public override uint Glyph(int code) => regular.Glyph(code);

    public override float Advance(uint glyph, int weight) =>
        bold == null ? regular.Advance(glyph) : regular.Advance(glyph) + (bold.Advance(glyph) - regular.Advance(glyph)) * Share(weight);

    public override Rect Extents(uint glyph, int weight)
    {
        var box = regular.Extents(glyph);
        float share = Share(weight);
        if (share == 0 || box.Width == 0) return box;
        // A glyph that cannot be interpolated grows instead. There has to be room for either.
        float grow = MathF.Abs(Stem(weight) - regularStem) / 2;
        var other = bold == null ? box : bold.Extents(glyph);
        Vector2 min = box.Min + (other.Min - box.Min) * share, max = box.Max + (other.Max - box.Max) * share;
        return Rect.Between(Vector2.Min(min, box.Min - new Vector2(grow)), Vector2.Max(max, box.Max + new Vector2(grow)));
    }

    public override Outline Trace(uint glyph, int weight)
    {
        float share = Share(weight);
        var outline = regular.Trace(glyph);
        if (share == 0 || outline.edges.Count == 0) return outline;
        var other = bold?.Trace(glyph);
        if (share == 1 && other != null) return other;
        if (other != null && OutlineBlend.Make(outline, other, share) is { } blend) return blend;
        bool fromBold = other != null && share > 0.5f;
        if (fromBold) outline = other;
        // Complex glyphs have thinner strokes, which must change less.
        outline.grow = outline.Stem * (Stem(weight) / (fromBold ? boldStem : regularStem) - 1) / 2;
        return outline;
    }

    public override void Shape(ReadOnlySpan<int> codes, bool rightToLeft, int weight, List<ShapedGlyph> into)
    {
        buffer.ClearContents();
        buffer.AddCodepoints(codes);
        buffer.GuessSegmentProperties();
        buffer.Direction = rightToLeft ? Direction.RightToLeft : Direction.LeftToRight;
        regular.Shape(buffer, features);
        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        float share = Share(weight);
        for (int i = 0; i < infos.Length; i++)
        {
            uint glyph = infos[i].Codepoint;
            float advance = regular.InEm(places[i].XAdvance);
            if (share != 0 && bold != null && advance != 0) advance += (bold.Advance(glyph) - regular.Advance(glyph)) * share;
            into.Add(new ShapedGlyph(glyph, (int)infos[i].Cluster, advance, new Vector2(regular.InEm(places[i].XOffset), regular.InEm(places[i].YOffset))));
        }
    }
}
