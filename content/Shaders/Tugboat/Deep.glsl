// Below the waterline: green near the lamps, and then nothing much.
#include "Stage"
uniform float _Depth = 9;

#ifdef FRAGMENT
void main()
{
    float down = clamp(-seen.place.y / _Depth, 0, 1), side = clamp(abs(seen.place.z) / 26, 0, 1);
    vec3 green = mix(vec3(0.07, 0.27, 0.3), vec3(0.012, 0.05, 0.08), smoothstep(0, 1, down * 1.5 + side * side * 0.7));
    picture = vec4(green * seen.colour.rgb + Grain(), 1);
}
#endif
