// Afterglow of text on an old screen.
#include "Classic/Letters/Look"

#ifdef VERTEX
vec2 GlyphOffset() { return vec2(1, -1) * max(LineHeight() / 20, 1); }
#endif

#ifdef FRAGMENT
void main()
{
    DrawGlyph(GlyphCoverage(surface.uv.xy) * (0.2 + 0.05 * sin(Time.x * 40)));
    fragColour.rgb *= vec3(0.3, 1, 0.6);
}
#endif
