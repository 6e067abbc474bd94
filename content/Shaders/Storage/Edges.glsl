// The edges of what lies there: they go with the light.
#pragma blend alpha
#define OTHERWISE
#include "Storage/Stacks"
uniform float _Alpha = 1;

#ifdef FRAGMENT
void main()
{
    float light = Rows(seen.place, vec3(0.5, 0.5, -0.7)) + 0.6 * max(Light(vec3(0, 0, -1)).r, 0);
    picture = _Color * seen.colour;
    picture.rgb *= _Albedo;
    picture.a *= _Alpha * min(light, 1) * Covered() * (1 - Distance());
}
#endif
