// Rings that spread over the ground. The mesh has an alpha of 1 in its middle and of 0 at its edge, which gives the distance of a point.
#pragma blend add
#include "Common"
uniform vec4 _Color = vec4(1);
uniform vec2 _Offset2 = vec2(0);

#ifdef FRAGMENT
void main()
{
    float inwards = surface.colour.a, ring = fract((1 - inwards) * 2 + _Offset2.y);
    fragColour = vec4(_Color.rgb * surface.colour.rgb, _Color.a * inwards * min(4 - 4 * inwards, 1) * smoothstep(0.93, 0.97, ring) * smoothstep(1.0, 0.97, ring));
}
#endif
