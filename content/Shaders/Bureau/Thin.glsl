// Thin warm lines, which also grow darker when the office light is turned down.
#pragma blend alpha
#include "Stage"
#include "Bureau/Tubes"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Alpha = 1;

#ifdef FRAGMENT
void main()
{
    picture = _Color * seen.colour;
    picture.rgb *= _Albedo * mix(0.62, 1, Office());
    picture.a *= _Alpha * Covered() * (1 - Distance());
}
#endif
