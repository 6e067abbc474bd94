// Trunks in the wind, which comes in gusts that differ by position. They lean further towards the top.
#include "Solid"
uniform float _ForestTreeTime;     // advances by up to 1 per second, the faster the stronger the wind
uniform sampler2D _ForestTreeTex;  // strength of the wind, 16 x 16 values
uniform float _Sway = 0.5;         // in metres, at a height of ten

#ifdef VERTEX
float Gust(float x)
{
    float cell = floor(x), part = x - cell;
    part = part * part * (3 - 2 * part);
    int row = int(cell / 16), column = int(cell);
    return mix(texelFetch(_ForestTreeTex, ivec2(column & 15, row & 15), 0).r, texelFetch(_ForestTreeTex, ivec2((column + 1) & 15, row & 15), 0).r, part);
}

void TransformVertex()
{
    vec3 worldPosition = (World * vec4(position, 1)).xyz;
    float bend = worldPosition.y * worldPosition.y / 100;
    worldPosition.x += _Sway * bend * (2 * Gust(worldPosition.x * 0.07 - worldPosition.z * 0.11 + 400 - _ForestTreeTime * 0.4) - 1 + 0.16 * sin(_ForestTreeTime * 1.3 + worldPosition.x + worldPosition.z));
    SetWorldPosition(worldPosition);
}
#endif
