// Drops that fall from the diving bell. _Flow sets how many of them are visible.
#pragma blend alpha
#define HANGS
#include "Common"
#include "Restaurant/Sway"
uniform vec4 _Color = vec4(1);
uniform float _Flow = 0;
const float FallHeight = 4;

#ifdef VERTEX
void TransformVertex()
{
    vec3 top = (World * vec4(position.xy, 0, 1)).xyz;
    float random = fract(position.x * 7.31 + position.y * 3.17), fallen = fract(Time.x * 0.9 + random);
    float dropLength = position.z * (0.3 + fallen);
    SetSwayedPosition(vec3(top.x, max(top.y - FallHeight * fallen * fallen - dropLength, 0), top.z));
    surface.colour.a *= step(random, _Flow) * (1 - fallen * 0.6);
}
#endif
#ifdef FRAGMENT
void main() { fragColour = vec4(_Color.rgb * surface.colour.rgb, surface.colour.a * Coverage() * (1 - FogAmount())); }
#endif
