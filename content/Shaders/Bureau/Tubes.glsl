// The light of all fluorescent tubes, computed from the position. Unlike with light sources, the cost does not depend on the number of floors.

uniform float _BureauForegroundIntensity = 1;      // from 0.4 to 1

// 1 while the office is lit, 0 when the light is off.
float OfficeBrightness() { return clamp((_BureauForegroundIntensity - 0.4) / 0.6, 0, 1); }

// Brightness of a single tube, 0 to 1. The tubes go out one after the other, and come on in reverse order.
float TubeBrightness(vec2 tube)
{
    float threshold = fract(tube.x * 0.618 + tube.y * 0.283 + tube.x * tube.y * 0.171) * 0.85;
    return smoothstep(threshold, threshold + 0.15, OfficeBrightness());
}

float OfficeBrightness(vec3 worldPosition)
{
    float brightness = OfficeBrightness();
    if (brightness < 0.001 || brightness > 0.999) return brightness;
    float column = worldPosition.x / 5 + 2.5, storey = floor((worldPosition.y + 0.1) / 5);
    return mix(TubeBrightness(vec2(floor(column), storey)), TubeBrightness(vec2(floor(column) + 1, storey)), smoothstep(0.35, 0.65, fract(column)));
}

const vec3 White = vec3(1.06, 1.2, 1.04);
const vec3 Dimmed = vec3(0.03, 0.045, 0.105);

vec3 TubeLight(vec3 worldPosition, vec3 normal)
{
    // The house, and the light that falls through its open front onto the quay.
    vec3 outside = max(abs(worldPosition - vec3(0, 15, 3.1)) - vec3(15.3, 15.4, 3.5), 0);
    float inside = clamp(1 - length(outside) / (worldPosition.z < 3 ? 5.0 : 0.3), 0, 1);
    float height = worldPosition.y - 5 * floor((worldPosition.y + 0.1) / 5);
    vec3 toTube = vec3(0, 4.1 - height, 3.1 - worldPosition.z);
    float squaredDistance = dot(toTube, toTube), incidence = max(dot(normal, toTube) * inversesqrt(max(squaredDistance, 0.01)), 0);
    float pools = 0.86 + 0.14 * cos(worldPosition.x * 1.2566);
    return inside * inside * pools * mix(Dimmed * (0.5 + 0.5 * incidence), White * (0.2 + 0.95 * incidence) / (0.75 + 0.07 * squaredDistance), OfficeBrightness(worldPosition));
}

