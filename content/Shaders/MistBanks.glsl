// Long banks of mist that get darker with the ambient light. The vertex colours define their density.
#pragma blend alpha
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Alpha = 1;
uniform float _Size = 40;          // distance after which the pattern repeats, in metres
uniform vec2 _Offset2 = vec2(0);   // in repetitions of the pattern

#ifdef FRAGMENT
void main()
{
    vec2 p = (surface.position.xy / _Size + _Offset2) * 6.2832;
    float bank = sin(p.x + 1.2 * sin(p.y * 5 + p.x)) + 0.7 * sin(p.x * 3 - p.y * 9);
    fragColour = vec4(_Color.rgb * surface.colour.rgb * _Albedo * (0.15 + 1.3 * Ambient) + Dither(), _Color.a * _Alpha * surface.colour.a * (0.62 + 0.2 * bank));
}
#endif
