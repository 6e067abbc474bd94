// Moths around a lamp. Each is a short line from its current to its previous position, with random values for its path in the vertex colour.
#pragma blend add
#include "Common"
uniform vec4 _Color = vec4(1.0, 0.86, 0.62, 0.9);
uniform float _Pace = 1.4;
uniform float _Trail = 0.035;    // time between the two ends of a line, in seconds

#ifdef VERTEX
// An irregular path close to the lamp.
vec3 MothPosition(vec4 moth, float time)
{
    vec3 frequencies = vec3(1.7, 2.3, 1.3) + moth.yzw * 1.9;
    vec3 path = sin(time * frequencies + moth.wyz * 6.28 + moth.x * 3.14);
    vec3 flutter = sin(time * vec3(13, 17, 11) + moth.zwy * 6.28) * 0.05;
    return path * (0.12 + 0.33 * moth.z) + flutter;
}

void TransformVertex()
{
    vec4 moth = colour;
    SetWorldPosition((World * vec4(MothPosition(moth, Time.x * _Pace - uv.x * _Trail * _Pace), 1)).xyz);
    surface.colour = vec4(Tint.rgb, Tint.a * (1 - uv.x));
}
#endif
#ifdef FRAGMENT
void main() { fragColour = vec4(_Color.rgb * surface.colour.rgb, _Color.a * surface.colour.a * Coverage() * (1 - FogAmount())); }
#endif
