// Shared by the text effects: positions in the text, and noise that stays in place.
#define LOOKS
#include "Text"
uniform vec4 _FaceTex;       // offset of the noise

#ifdef FRAGMENT
vec2 TextPosition() { return surface.uv2.xy * 10 + _FaceTex.xy * 37; }

float Noise(vec2 p)
{
    vec2 i = floor(p), f = fract(p);
    f = f * f * (3 - 2 * f);
    return mix(mix(Random(i), Random(i + vec2(1, 0)), f.x), mix(Random(i + vec2(0, 1)), Random(i + vec2(1, 1)), f.x), f.y);
}

void DrawGlyph(float covered, float strength)
{
    fragColour = surface.colour * _Color;
    fragColour.a *= _Alpha * covered * strength;
}
#endif
