// Behind everything: from the horizon up to the zenith, with a few stars.
#pragma depth test
#define MOVES
#include "Stage"
uniform vec4 _Horizon = vec4(0.16, 0.17, 0.30, 1);
uniform vec4 _Zenith = vec4(0.03, 0.035, 0.09, 1);
uniform float _Height = 0.45;   // how high the horizon's light reaches, 1 is the zenith
uniform float _Stars = 0.5;

#ifdef VERTEX
// The mesh is the picture itself, from -1 to 1.
void main()
{
    Show(vec3(0));
    vec3 ahead = vec3(position.xy / vec2(Projection[0][0], Projection[1][1]) + vec2(Projection[2][0] / Projection[0][0], Projection[2][1] / Projection[1][1]), -1);
    seen.place = transpose(mat3(View)) * ahead;
    gl_Position = vec4(position.xy, 0.99999, 1);
}
#endif

#ifdef FRAGMENT
float Chance(vec3 cell) { return fract(sin(dot(cell, vec3(12.99, 78.23, 37.72))) * 43758.5); }

float Stars(vec3 way)
{
    vec3 cell = floor(way * 90);
    float here = Chance(cell);
    if (here < 0.988) return 0.0;
    vec3 centre = normalize((cell + 0.5) / 90);
    float size = 0.0009 + 0.0012 * Chance(cell + 7);
    return (1 - smoothstep(size * 0.5, size, length(way - centre))) * (0.4 + 0.6 * Chance(cell + 3));
}

void main()
{
    vec3 way = normalize(seen.place);
    float up = max(way.y, 0);
    vec3 colour = mix(_Horizon.rgb, _Zenith.rgb, smoothstep(0.0, 1.0, up / _Height));
    if (_Stars > 0) colour += Stars(way) * _Stars * smoothstep(0.05, 0.4, up);
    picture = vec4(colour, 1);
}
#endif
