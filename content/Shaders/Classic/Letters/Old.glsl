// Worn print: parts of the ink have faded, and all of it has yellowed.
#include "Classic/Letters/Look"

#ifdef VERTEX
vec2 GlyphOffset() { return vec2(0); }
#endif

#ifdef FRAGMENT
void main()
{
    float wear = SeededRandom(GrainPosition()) * 0.6 + SeededRandom(floor(GrainPosition() / 3) + 50) * 0.4;
    // Always enough to keep thin strokes visible.
    DrawGlyph(GlyphCoverage(surface.uv.xy) * (wear > 0.88 ? 0.6 : wear > 0.7 ? 0.8 : 1));
    fragColour.rgb *= vec3(1, 0.9, 0.72);
}
#endif
