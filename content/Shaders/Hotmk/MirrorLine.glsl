// Lines and lights in black water: the ripples take pieces out of them.
#pragma blend alpha
#include "Stage"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Alpha = 0.5;
const float Surface = -60.6, Depth = 30;

#ifdef FRAGMENT
void main()
{
    float deep = clamp((Surface - seen.place.y) / Depth, 0, 1);
    float wave = sin(seen.place.y * 4.3 + Time.x * 1.1 + 2 * sin(seen.place.x * 0.5 + Time.x * 0.4));
    picture = _Color * seen.colour;
    picture.rgb *= _Albedo;
    picture.a *= _Alpha * Covered() * (1 - deep) * smoothstep(-0.7, 0.5, wave);
}
#endif
