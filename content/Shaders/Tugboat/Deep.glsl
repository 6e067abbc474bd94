// The water below the surface: green near the boat, and dark further away.
#include "Common"
uniform float _Depth = 9;

#ifdef FRAGMENT
void main()
{
    float down = clamp(-surface.position.y / _Depth, 0, 1), side = clamp(abs(surface.position.z) / 26, 0, 1);
    vec3 green = mix(vec3(0.07, 0.27, 0.3), vec3(0.012, 0.05, 0.08), smoothstep(0, 1, down * 1.5 + side * side * 0.7));
    fragColour = vec4(green * surface.colour.rgb + Dither(), 1);
}
#endif
