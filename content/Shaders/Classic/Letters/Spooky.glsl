// Glyphs that move slightly and leave a faint trace.
#include "Classic/Letters/Look"

#ifdef VERTEX
vec2 GlyphOffset()
{
    float phase = Time.x * 1.3 + SeededRandom(TextPosition()) * 6.2832;
    return vec2(sin(phase), cos(phase * 0.7 + TextPosition().x)) * LineHeight() * 0.045;
}
#endif

#ifdef FRAGMENT
void main()
{
    float glyph = GlyphCoverage(surface.uv.xy), trace = max(GlyphCoverage(surface.uv.xy, vec2(-1, 1)), GlyphCoverage(surface.uv.xy, vec2(1, 0)));
    DrawGlyph(max(glyph, trace * (0.3 + 0.15 * sin(Time.x * 2 + surface.uv2.z))));
    fragColour.rgb = mix(vec3(0.35, 0.85, 0.75), fragColour.rgb, glyph);
}
#endif
