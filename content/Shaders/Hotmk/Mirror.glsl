// The reflection of the hall in the water, darker with increasing depth, and with small waves.
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 0.75;
const float Surface = -60.6, Depth = 34;

#ifdef FRAGMENT
void main()
{
    float deep = clamp((Surface - surface.position.y) / Depth, 0, 1);
    float wave = sin(surface.position.y * 2.6 + Time.x * 0.8 + 1.5 * sin(surface.position.x * 0.21 + Time.x * 0.3));
    fragColour = vec4(_Color.rgb * surface.colour.rgb * (_Albedo * (1 - 0.7 * deep) * (0.88 + 0.12 * wave)) + Dither(), 1);
}
#endif
