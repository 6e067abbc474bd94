// The reflection of lines in the water, interrupted by waves.
#pragma blend alpha
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Alpha = 0.5;
const float Surface = -60.6, Depth = 30;

#ifdef FRAGMENT
void main()
{
    float deep = clamp((Surface - surface.position.y) / Depth, 0, 1);
    float wave = sin(surface.position.y * 4.3 + Time.x * 1.1 + 2 * sin(surface.position.x * 0.5 + Time.x * 0.4));
    fragColour = _Color * surface.colour;
    fragColour.rgb *= _Albedo;
    fragColour.a *= _Alpha * Coverage() * (1 - deep) * smoothstep(-0.7, 0.5, wave);
}
#endif
