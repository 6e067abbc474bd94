// Worn paper. The seed determines its stains.
#define WORN
#include "Documents/Paper"
uniform float _Seed = 0;

float SeededRandom(float index) { return Random(vec2(_Seed * 61, index)); }

#ifdef VERTEX
void TransformVertex()
{
    SetWorldPosition((World * vec4(position, 1)).xyz);
    // Position of a ring left by a cup, which only some pages have.
    vec2 cup = vec2(SeededRandom(1) * 0.5 - 0.25, 0.15 + 0.7 * SeededRandom(2));
    surface.uv = vec4(position.xy, position.xy - cup);
    surface.uv2 = vec4(SeededRandom(0), 6 * SeededRandom(3), step(SeededRandom(4), 0.3), 0);
}
#endif
#ifdef FRAGMENT
const vec3 Stain = vec3(0.8, 0.66, 0.46);
const float CellsPerMetre = 5;      // some of the cells contain a speck

vec3 ApplyWear(vec3 paper)
{
    vec2 point = surface.uv.xy, fromCup = surface.uv.zw;
    float wear = 0.09 * (sin(point.x * 5.1 + 40 * _Seed) * sin(point.y * 3.7 + 23 * _Seed) + surface.uv2.x);
    wear += surface.uv2.z * smoothstep(0.007, 0.001, abs(length(fromCup) - 0.1)) * (0.2 + 0.13 * sin(atan(fromCup.y, fromCup.x) + surface.uv2.y));
    vec2 cell = floor(point * CellsPerMetre);
    float speck = Random(cell + 61 * _Seed);
    vec2 middle = (cell + 0.15 + 0.7 * fract(speck * vec2(37, 91))) / CellsPerMetre;
    wear += 0.3 * step(speck, 0.35) * smoothstep(0.004 + 0.015 * speck, 0.002, length(point - middle));
    return paper * mix(vec3(1), Stain, wear);
}
#endif
