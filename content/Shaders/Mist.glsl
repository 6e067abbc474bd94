// Drifting mist, with varying density.
#pragma blend alpha
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Alpha = 1;
uniform vec2 _Offset2 = vec2(0);

#ifdef FRAGMENT
void main()
{
    float phase = surface.position.x * 0.035 + _Offset2.x * 40;
    float dense = 0.6 + 0.25 * sin(phase) + 0.15 * sin(phase * 2.3 + surface.position.y * 0.9);
    fragColour = vec4(_Color.rgb * surface.colour.rgb + Dither(), _Color.a * _Alpha * surface.colour.a * dense);
}
#endif
