// Text from signed distance fields, sharp at any size.
#pragma blend alpha
#include "Common"
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1);
uniform float _Alpha = 1;
uniform float _FaceDilate = 0;

#ifdef FRAGMENT
const float Span = 8;       // largest distance from the edge that the texture stores, in texture pixels

// How much of the pixel a glyph covers. Its edge is one pixel wide at any size.
float GlyphCoverage(vec2 uv, float grow)
{
    vec2 point = fwidth(surface.uv.xy) * vec2(textureSize(_MainTex, 0));
    float inside = (texture(_MainTex, uv).r * 255 - 128) / 127 * Span + grow;
    float covered = clamp(inside / max(length(point) * 0.7071, 0.0001) + 0.5, 0, 1);
    // Otherwise a light stroke between two pixels would look fainter than one that fills its pixel.
    return pow(covered, mix(1.0, 0.55, dot(surface.colour.rgb, vec3(0.3, 0.6, 0.1))));
}

#ifndef LOOKS
void main()
{
    fragColour = surface.colour * _Color;
    fragColour.a *= _Alpha * GlyphCoverage(surface.uv.xy, _FaceDilate * Span / 2);
}
#endif
#endif
