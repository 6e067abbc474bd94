// Worn print: the ink has bled in some places, and is thin in others.
#include "Letters/Look"

#ifdef FRAGMENT
void main()
{
    float worn = Noise(TextPosition() * 9), gone = Noise(TextPosition() * 23 + 5);
    DrawGlyph(GlyphCoverage(surface.uv.xy, (worn - 0.55) * 2.2), smoothstep(0.1, 0.45, gone) * 0.35 + 0.65);
    fragColour.rgb *= vec3(1, 0.93, 0.8);
}
#endif
