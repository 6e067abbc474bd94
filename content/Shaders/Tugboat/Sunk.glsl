// Sunken objects, which fade into the water with depth and distance.
#include "Common"

#ifdef FRAGMENT
void main()
{
    float down = clamp(-surface.position.y / 9, 0, 1), side = clamp(abs(surface.position.z) / 24, 0, 1);
    vec3 water = vec3(0.03, 0.12, 0.15) * (1 - 0.6 * down);
    fragColour = vec4(mix(surface.colour.rgb * (1 - 0.4 * down), water, clamp(side * side * 1.4, 0, 1)) + Dither(), 1);
}
#endif
