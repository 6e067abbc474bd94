// Thin bright lines, as wide far away as near, that fade with distance.
#pragma blend alpha
#include "Stage"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Alpha = 1;

#ifdef FRAGMENT
void main()
{
    picture = _Color * seen.colour;
    picture.rgb *= _Albedo;
    picture.a *= _Alpha * Covered() * (1 - Distance());
}
#endif
