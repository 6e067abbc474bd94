// Progress bar made of glyphs, which is bright up to the reading position. Negative values fill it from the right.
#define LOOKS
#include "Text"
uniform float _Progress = 0;
uniform float _Length = 1;

#ifdef FRAGMENT
void main()
{
    float along = (surface.position.x - World[3].x) / _Length * sign(_Progress) + 0.5;
    float read = smoothstep(-0.004, 0.004, abs(_Progress) - along);
    fragColour = surface.colour;
    fragColour.a *= GlyphCoverage(surface.uv.xy, 0) * mix(0.25, 1.0, read);
}
#endif
