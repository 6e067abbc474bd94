// Text on an old picture tube, with scan lines.
#include "Letters/Look"

#ifdef FRAGMENT
void main()
{
    float line = sin(surface.uv2.y * 10 * 6.2832 * 11);
    DrawGlyph(max(GlyphCoverage(surface.uv.xy, 0.3), GlyphCoverage(surface.uv.xy, 4) * 0.18), 0.8 + 0.2 * line);
    fragColour.rgb *= vec3(0.72, 1, 0.86);
}
#endif
