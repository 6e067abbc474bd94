// Edges and wires. In the dark one only guesses them.
#pragma blend alpha
#include "Stage"
#include "Exchange/Beam"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Alpha = 1;
uniform float _Dark = 0.07;

#ifdef FRAGMENT
void main()
{
    picture = _Color * seen.colour;
    picture.rgb *= _Albedo;
    picture.a *= _Alpha * Covered() * (_Dark * (1 - Distance()) + min(Beam(seen.place).r, 1));
}
#endif
