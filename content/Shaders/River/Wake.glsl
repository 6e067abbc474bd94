// Wake of a boat: lines that spread, and bend along the river.
#pragma blend alpha
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Alpha = 0;
uniform float _WakeRotation = 0;     // at the far end, in degrees

#ifdef VERTEX
const float Length = 14;

void TransformVertex()
{
    float behind = clamp(-position.z / Length, 0, 1), angle = radians(_WakeRotation) * behind;
    vec3 p = position;
    p.x += 0.15 * behind * sin(position.z * 0.45 + Time.x * 0.9);
    SetWorldPosition((World * vec4(p.x * cos(angle) + p.z * sin(angle), p.y, p.z * cos(angle) - p.x * sin(angle), 1)).xyz);
}
#endif

#ifdef FRAGMENT
void main()
{
    vec3 light = Light(vec3(0, 1, 0));
    fragColour = vec4(_Color.rgb * surface.colour.rgb * (0.35 + 1.5 * light), _Color.a * _Alpha * surface.colour.a * Coverage() * (1 - FogAmount()));
}
#endif
