// Two small bulbs behind a dial of glass. Where a mesh has _Front it is the glass itself, dark as long as nothing shines through it.
#pragma blend alpha
#pragma depth write
#include "Common"
uniform float _Front = 0;
uniform float _RadioAlpha = 1;
uniform float _RadioLamp = 0;

#ifdef VERTEX
// a place of its own, because it must know where it stands
void TransformVertex() { SetWorldPosition((World * vec4(position, 1)).xyz); }
#endif

#ifdef FRAGMENT
void main()
{
    vec2 p = (surface.position.xy - World[3].xy) / length(World[0].xyz);
    float bulbs = exp(-2.2 * length((p - vec2(-0.62, -0.42)) * vec2(0.9, 1.3))) + exp(-2.2 * length((p - vec2(0.62, -0.42)) * vec2(0.9, 1.3)));
    vec3 lit = mix(vec3(0.16, 0.05, 0.05), vec3(0.92, 0.5, 0.2), smoothstep(0.0, 1.25, bulbs));
    vec3 dark = vec3(0.032, 0.024, 0.036);
    fragColour = _Front > 0 ? vec4(dark, 0.68 * (1 - _RadioLamp) * _RadioAlpha) : vec4(mix(dark, lit, _RadioLamp) + Dither(), _RadioAlpha);
}
#endif
