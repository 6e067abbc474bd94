// A sheet on a line, lit by one lamp. At times, all of it is lit from behind.
#include "Common"
uniform vec4 _Color = vec4(1.0, 0.8, 0.53, 1);
uniform vec4 _Dusk = vec4(0.3, 0.2, 0.34, 1);  // colour where the lamp hardly reaches
uniform vec4 _Behind = vec4(0.8, 0.9, 1.0, 1);
uniform vec4 _Middle = vec4(0, 1.0, 0, 0);     // where the light of the lamp is brightest
uniform float _Interval = 0;                   // strength of the light from behind, 0 to 1

#ifdef FRAGMENT
vec3 ClothColour(vec2 clothPosition, float lit)
{
    vec2 away = (clothPosition - _Middle.xy) * vec2(0.42, 0.6);
    float fold = 1 + 0.05 * sin(clothPosition.x * 6.5 + 0.9 * sin(clothPosition.y * 1.9 + Time.x * 0.7)) * (1.2 - 0.3 * clothPosition.y);
    vec3 front = mix(_Dusk.rgb, _Color.rgb, exp(-dot(away, away)) * lit);
    return mix(front, _Behind.rgb, _Interval) * fold;
}

#ifndef SHADE
void main() { fragColour = vec4(ClothColour(surface.position.xy, 1) + Dither(), 1); }
#endif
#endif
