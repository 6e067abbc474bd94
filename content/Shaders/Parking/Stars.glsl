// Stars behind everything else: above the horizon, or below it as a reflection with "_Above" -1.
#pragma blend add
#pragma depth test
#include "Common"
uniform float _Above = 1;
uniform float _Alpha = 1;

#ifdef VERTEX
void TransformVertex()
{
    vec3 direction = mat3(World) * position;
    direction.y *= _Above;
    SetWorldPosition(CameraPosition.xyz + direction);
    gl_Position.z = gl_Position.w * 0.99998;
    float up = _Above * direction.y / length(direction);
    surface.colour.a *= smoothstep(0.001, 0.03, up);
    if (up < 0) gl_Position = vec4(0, 0, 2, 1);
}
#endif
#ifdef FRAGMENT
void main() { fragColour = vec4(mix(vec3(0.7, 0.8, 1), vec3(1, 0.93, 0.82), fract(surface.colour.r * 37)), surface.colour.a * surface.colour.a * _Alpha * Coverage()); }
#endif
