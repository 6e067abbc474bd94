using System.Numerics;
using HarfBuzzSharp;

namespace Engine;

/// <summary>A typeface of the system. All weights are calculated from a regular font and usually a bold one.</summary>
sealed class SystemTypeface : Typeface
{
    /// <summary>Stroke widths of the weights 100 to 300 at the indices 1 to 3, as fractions of the em.</summary>
    static readonly float[] lightStems = [0, 0.02f, 0.034f, 0.053f];
    /// <summary>Interpolation from regular (0) to bold (1) for the weights 400 to 900.</summary>
    static readonly float[] boldFractions = [0, 0.35f, 0.68f, 1, 1.3f, 1.55f];
    /// <summary>The first of these characters that the font has shows how wide its strokes are.</summary>
    const string SampleCharacters = "lاו一เI";

    static readonly HarfBuzzSharp.Buffer buffer = new();
    // Ligatures are off, so that effects can move their characters separately.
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
        uint sample = SampleCharacters.Select(c => regular.GetGlyph(c)).FirstOrDefault(g => g != 0);
        regularStem = sample == 0 ? 0.085f : regular.GetOutline(sample).StrokeWidth;
        boldStem = this.bold == null || sample == 0 ? 0.15f : bold.GetOutline(sample).StrokeWidth;
    }

    public override float GetStrokeWidth(int weight) => regularStem + (boldStem - regularStem) * GetBoldFraction(weight);

    float GetBoldFraction(int weight)
    {
        int step = Math.Clamp(weight / 100, 1, 9);
        return step >= 4 ? boldFractions[step - 4] : MathF.Min((lightStems[step] - regularStem) / (boldStem - regularStem), 0);
    }

    public override uint GetGlyph(int code) => regular.GetGlyph(code);

    public override float GetAdvance(uint glyph, int weight) =>
        bold == null ? regular.GetAdvance(glyph) : regular.GetAdvance(glyph) + (bold.GetAdvance(glyph) - regular.GetAdvance(glyph)) * GetBoldFraction(weight);

    public override Rect GetExtents(uint glyph, int weight)
    {
        var box = regular.GetExtents(glyph);
        float boldFraction = GetBoldFraction(weight);
        if (boldFraction == 0 || box.Width == 0) return box;
        // A glyph that cannot be interpolated grows instead. There has to be room for either.
        float growth = MathF.Abs(GetStrokeWidth(weight) - regularStem) / 2;
        var other = bold == null ? box : bold.GetExtents(glyph);
        Vector2 min = box.Min + (other.Min - box.Min) * boldFraction, max = box.Max + (other.Max - box.Max) * boldFraction;
        return Rect.Between(Vector2.Min(min, box.Min - new Vector2(growth)), Vector2.Max(max, box.Max + new Vector2(growth)));
    }

    public override Outline GetOutline(uint glyph, int weight)
    {
        float boldFraction = GetBoldFraction(weight);
        var outline = regular.GetOutline(glyph);
        if (boldFraction == 0 || outline.Edges.Count == 0) return outline;
        var other = bold?.GetOutline(glyph);
        if (boldFraction == 1 && other != null) return other;
        if (other != null && OutlineBlend.Create(outline, other, boldFraction) is { } blend) return blend;
        bool fromBold = other != null && boldFraction > 0.5f;
        if (fromBold) outline = other;
        // Complex glyphs have thinner strokes, which must change less.
        outline.Growth = outline.StrokeWidth * (GetStrokeWidth(weight) / (fromBold ? boldStem : regularStem) - 1) / 2;
        return outline;
    }

    public override void Shape(ReadOnlySpan<int> codes, bool rightToLeft, int weight, List<ShapedGlyph> glyphs)
    {
        buffer.ClearContents();
        buffer.AddCodepoints(codes);
        buffer.GuessSegmentProperties();
        buffer.Direction = rightToLeft ? Direction.RightToLeft : Direction.LeftToRight;
        regular.Shape(buffer, features);
        var infos = buffer.GetGlyphInfoSpan();
        var positions = buffer.GetGlyphPositionSpan();
        float boldFraction = GetBoldFraction(weight);
        for (int i = 0; i < infos.Length; i++)
        {
            uint glyph = infos[i].Codepoint;
            float advance = regular.ToEm(positions[i].XAdvance);
            if (boldFraction != 0 && bold != null && advance != 0) advance += (bold.GetAdvance(glyph) - regular.GetAdvance(glyph)) * boldFraction;
            glyphs.Add(new ShapedGlyph(glyph, (int)infos[i].Cluster, advance, new Vector2(regular.ToEm(positions[i].XOffset), regular.ToEm(positions[i].YOffset))));
        }
    }
}
