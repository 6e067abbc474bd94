// Worn print: some of the ink is missing, and the rest has yellowed.
#include "Classic/Letters/Look"

#ifdef VERTEX
vec2 GlyphOffset() { return vec2(0); }
#endif

#ifdef FRAGMENT
void main()
{
    float gone = Own(Here()) * 0.6 + Own(floor(Here() / 3) + 50) * 0.4;
    // Always enough to keep thin strokes visible.
    DrawGlyph(GlyphCoverage(surface.uv.xy) * (gone > 0.88 ? 0.6 : gone > 0.7 ? 0.8 : 1));
    fragColour.rgb *= vec3(1, 0.9, 0.72);
}
#endif
