// Text on an old screen, with visible scan lines.
#include "Classic/Letters/Look"

#ifdef VERTEX
vec2 GlyphOffset() { return vec2(0); }
#endif

#ifdef FRAGMENT
void main()
{
    DrawGlyph(GlyphCoverage(surface.uv.xy) * (mod(GrainPosition().y, 2) < 1 ? 1 : 0.62));
    fragColour.rgb *= vec3(0.6, 1, 0.76);
}
#endif
