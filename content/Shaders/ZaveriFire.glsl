// A distant wall in the light of a fire, with moving waves that are strongest near the fire. The brightness is calculated per vertex, because the wall is large.
#include "Common"
uniform float _Albedo = 1;
uniform vec3 _Dark = vec3(0.050, 0.036, 0.085);
uniform vec3 _Low = vec3(0.74, 0.30, 0.12);
const float WaveLength = 40;        // the waves repeat after this distance

#ifdef VERTEX
void TransformVertex()
{
    vec3 worldPosition = (World * vec4(position, 1)).xyz;
    SetWorldPosition(worldPosition);
    float phase = position.x * 6.2832 / WaveLength;
    float waves = 0.55 + 0.25 * sin(phase) + 0.20 * sin(phase * 3 + 1) + 0.14 * sin(phase * 4 + position.y * 0.08);
    float from = (worldPosition.x - 24) / 34, near = 0.22 + exp(-from * from);
    float low = clamp((34 - position.y) / 50, 0, 1);
    surface.colour.rgb = mix(_Dark, _Low, clamp(waves * near * low * low * low, 0, 1)) * (0.25 + 0.75 * _Albedo);
}
#endif

#ifdef FRAGMENT
void main() { fragColour = vec4(surface.colour.rgb + Dither(), 1); }
#endif
