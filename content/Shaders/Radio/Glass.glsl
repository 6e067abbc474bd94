// The frequency dial, with two small bulbs behind it. If _Front is set, the mesh is the glass in front of them, which is dark while the radio is off.
#pragma blend alpha
#pragma depth write
#include "Common"
uniform float _Front = 0;
uniform float _RadioAlpha = 1;
uniform float _RadioLamp = 0;

#ifdef VERTEX
// Shaders with a function of this name are not batched, so that World[3] is the position of this object.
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
