// The dark body of a sight: it hides the edges behind it, and is shaded just enough to look solid.
#include "Common"
uniform float _Albedo = 0;
uniform float _Heat = 0;  // 0 to 1: rises near the truck

#ifdef FRAGMENT
void main()
{
    float lit = 0.25 + 0.75 * max(dot(Normal(), normalize(vec3(-0.5, 0.8, -0.6))), 0);
    fragColour = vec4(max(surface.colour.rgb * lit * _Albedo * (0.7 + 0.3 * _Heat), FogColour) + Dither(), 1);
}
#endif
