// Stars that stand farther away than anything, above the horizon, or with "_Above" -1 in the water below it.
#pragma blend add
#pragma depth test
#include "Stage"
uniform float _Above = 1;
uniform float _Alpha = 1;

#ifdef VERTEX
void Place()
{
    vec3 way = mat3(World) * position;
    way.y *= _Above;
    Show(Eye.xyz + way);
    gl_Position.z = gl_Position.w * 0.99998;
    float up = _Above * way.y / length(way);
    seen.colour.a *= smoothstep(0.001, 0.03, up);
    if (up < 0) gl_Position = vec4(0, 0, 2, 1);
}
#endif
#ifdef FRAGMENT
void main() { picture = vec4(mix(vec3(0.7, 0.8, 1), vec3(1, 0.93, 0.82), fract(seen.colour.r * 37)), seen.colour.a * seen.colour.a * _Alpha * Covered()); }
#endif
