// What lies below the waterline, seen through more and more water.
#include "Stage"

#ifdef FRAGMENT
void main()
{
    float down = clamp(-seen.place.y / 9, 0, 1), side = clamp(abs(seen.place.z) / 24, 0, 1);
    vec3 water = vec3(0.03, 0.12, 0.15) * (1 - 0.6 * down);
    picture = vec4(mix(seen.colour.rgb * (1 - 0.4 * down), water, clamp(side * side * 1.4, 0, 1)) + Grain(), 1);
}
#endif
