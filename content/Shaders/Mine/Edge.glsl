// The edges of such things, seen only by the light that falls on them.
#pragma blend alpha
#include "Stage"
uniform vec4 _Color = vec4(1);
uniform float _Alpha = 1;
uniform float _Cut = 2.6;

#ifdef FRAGMENT
void main()
{
    if (dot(seen.place.xz, normalize(Ahead.xz)) < -_Cut) discard;
    vec3 light = Light(normalize(Eye.xyz - seen.place));
    picture = _Color * seen.colour;
    picture.a *= _Alpha * min(max(max(light.r, light.g), light.b), 1) * Covered() * (1 - Distance());
}
#endif
