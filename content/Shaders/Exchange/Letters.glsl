// Written on labels: one can read it in the light, and then no longer.
#define LOOKS
#include "Text"
#include "Exchange/Beam"

#ifdef FRAGMENT
void main()
{
    vec3 light = Beam(seen.place) + Light(normalize(Eye.xyz - seen.place)) * 0.5;
    picture = vec4(seen.colour.rgb * _Color.rgb * min(light, vec3(1)), seen.colour.a * _Alpha * Letter(seen.uv.xy, 0) * clamp(light.r * 4, 0, 1));
}
#endif
