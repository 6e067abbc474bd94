// A page that has been carried about. Its seed says how it is worn: whoever leafs back finds the same stains.
#define MOVES
#define WORN
#include "Documents/Paper"
uniform float _Seed = 0;

#ifdef VERTEX
void Place()
{
    Show((World * vec4(position, 1)).xyz);
    seen.uv = vec4(position, 0);
}
#endif
#ifdef FRAGMENT
const vec3 Stain = vec3(0.8, 0.66, 0.46);

float Own(float which) { return Chance(vec2(_Seed * 61, which)); }

vec3 Worn(vec3 paper)
{
    vec2 at = seen.uv.xy;
    float worn = 0.09 * (sin(at.x * 5.1 + 40 * _Seed) * sin(at.y * 3.7 + 23 * _Seed) + Own(0));
    // On some a cup has stood, and not quite straight.
    vec2 away = at - vec2(Own(1) * 0.5 - 0.25, 0.15 + 0.7 * Own(2));
    float rim = smoothstep(0.007, 0.001, abs(length(away) - 0.1)) * (0.6 + 0.4 * sin(atan(away.y, away.x) + 6 * Own(3)));
    worn += 0.4 * rim * step(Own(4), 0.3);
    for (int i = 5; i < 9; i++)
        worn += 0.3 * smoothstep(0.004 + 0.006 * Own(i), 0.002, length(at - vec2(Own(i + 10) * 0.7 - 0.35, Own(i + 20))));
    return paper * mix(vec3(1), Stain, worn);
}
#endif
