// The green tuning indicator. Its shadow closes as reception improves.
#pragma blend add
#include "Common"
uniform float _RadioAlpha = 1;
uniform float _RadioLamp = 0;
uniform float _RadioEye = 0;

#ifdef VERTEX
// Shaders with a function of this name are not batched, so that World[3] is the position of this object.
void TransformVertex() { SetWorldPosition((World * vec4(position, 1)).xyz); }
#endif

#ifdef FRAGMENT
void main()
{
    vec2 p = surface.position.xy - World[3].xy;
    float far = 1 - surface.colour.a, angle = abs(atan(p.x, -p.y)), open = mix(1.05, 0.08, _RadioEye);
    float lit = smoothstep(open - 0.09, open + 0.09, angle) * smoothstep(0.30, 0.36, far) * (1 - smoothstep(0.78, 0.86, far));
    float halo = max(1 - far, 0) * 0.35;
    fragColour = vec4(vec3(0.35, 1.0, 0.62) * (lit * (0.75 + 0.25 * far) + halo), _RadioAlpha * _RadioLamp);
}
#endif
