// Trunks behind a wall. They come closer in steps, each at its own time.
#include "Solid"
uniform float _ForestTreesTime;
uniform float _NoiseOffset = 0.4;  // progress, 0 to 1
uniform float _Way = 11;

#ifdef VERTEX
void TransformVertex()
{
    vec3 place = (World * vec4(position, 1)).xyz;
    float who = floor(position.x / 2.4 + 0.5), own = Random(vec2(who, 0));
    // In each step the foot of the trunk moves first, and the top follows.
    float walked = _NoiseOffset * 9 + own, step = floor(walked) + smoothstep(0.35 + place.y * 0.02, 0.9 + place.y * 0.02, fract(walked));
    place.z -= _Way * (step - own) / 9;
    float bend = place.y * place.y / 100;
    place.x += bend * (0.6 * sin(_ForestTreesTime * 0.8 + own * 9) + 1.4 * (fract(walked) - 0.5) * step * 0.08);
    SetWorldPosition(place);
}
#endif
