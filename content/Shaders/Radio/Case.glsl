// The case and the controls of the radio. They fade together, and are lit by the light behind the dial.
#pragma blend alpha
#pragma depth write
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _RadioAlpha = 1;
uniform float _RadioLamp = 0;

#ifdef FRAGMENT
void main()
{
    vec2 away = (surface.position.xy - vec2(0.04, -0.38)) * vec2(0.9, 1.6);
    float lamp = 0.55 + _RadioLamp * 0.75 * exp(-1.7 * dot(away, away));
    vec3 warm = mix(vec3(1), vec3(1.12, 0.95, 0.8), _RadioLamp);
    fragColour = vec4(_Color.rgb * surface.colour.rgb * warm * lamp + Dither(), _Color.a * surface.colour.a * _RadioAlpha * Coverage());
}
#endif
