// Trunks behind a wall. They come closer in steps, each at its own time.
#include "Solid"
uniform float _ForestTreesTime;    // advances by up to 1 per second, the faster the stronger the wind
uniform float _NoiseOffset = 0.4;  // progress, from 0.4 to 1
uniform float _Way = 11;           // distance for a progress from 0 to 1, in metres

#ifdef VERTEX
void TransformVertex()
{
    vec3 worldPosition = (World * vec4(position, 1)).xyz;
    float trunk = floor(position.x / 2.4 + 0.5), random = Random(vec2(trunk, 0));
    // In each step the foot of the trunk moves first, and the top follows.
    float progress = _NoiseOffset * 9 + random, step = floor(progress) + smoothstep(0.35 + worldPosition.y * 0.02, 0.9 + worldPosition.y * 0.02, fract(progress));
    worldPosition.z -= _Way * (step - random) / 9;
    float bend = worldPosition.y * worldPosition.y / 100;
    worldPosition.x += bend * (0.6 * sin(_ForestTreesTime * 0.8 + random * 9) + 1.4 * (fract(progress) - 0.5) * step * 0.08);
    SetWorldPosition(worldPosition);
}
#endif
