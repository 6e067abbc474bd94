// Bad reception: some scan lines are shifted, and a few of them are nearly lost.
#include "Classic/Letters/Look"

#ifdef VERTEX
vec2 GlyphOffset() { return vec2(0); }
#endif

#ifdef FRAGMENT
void main()
{
    vec2 line = vec2(floor(GrainPosition().y / 2), floor(Time.x * 5 + GrainPosition().y * 0.003));
    float damage = SeededRandom(line), shift = damage > 0.78 ? floor(SeededRandom(line + 7) * 5) - 2 : 0;
    DrawGlyph(GlyphCoverage(surface.uv.xy, vec2(shift, 0)) * (damage > 0.94 ? 0.25 : 0.92));
}
#endif
