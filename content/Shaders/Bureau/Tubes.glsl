// The light of all fluorescent tubes, computed from the position. Unlike with light sources, the cost does not depend on the number of floors.
uniform float _BureauForegroundIntensity = 1;      // from 0.4 to 1

// 1 while the office is lit, 0 when the light is off.
float Office() { return clamp((_BureauForegroundIntensity - 0.4) / 0.6, 0, 1); }

// The same for a single tube: they go out one after the other, and come on in reverse order.
float Tube(vec2 which)
{
    float moment = fract(which.x * 0.618 + which.y * 0.283 + which.x * which.y * 0.171) * 0.85;
    return smoothstep(moment, moment + 0.15, Office());
}

float Office(vec3 place)
{
    float all = Office();
    if (all < 0.001 || all > 0.999) return all;
    float column = place.x / 5 + 2.5, storey = floor((place.y + 0.1) / 5);
    return mix(Tube(vec2(floor(column), storey)), Tube(vec2(floor(column) + 1, storey)), smoothstep(0.35, 0.65, fract(column)));
}

const vec3 White = vec3(1.06, 1.2, 1.04);
const vec3 Dimmed = vec3(0.03, 0.045, 0.105);

vec3 Tubes(vec3 place, vec3 normal)
{
    // The house, and the light that falls through its open front onto the quay.
    vec3 outside = max(abs(place - vec3(0, 15, 3.1)) - vec3(15.3, 15.4, 3.5), 0);
    float inside = clamp(1 - length(outside) / (place.z < 3 ? 5.0 : 0.3), 0, 1);
    float height = place.y - 5 * floor((place.y + 0.1) / 5);
    vec3 way = vec3(0, 4.1 - height, 3.1 - place.z);
    float far = dot(way, way), falls = max(dot(normal, way) * inversesqrt(max(far, 0.01)), 0);
    float pools = 0.86 + 0.14 * cos(place.x * 1.2566);
    return inside * inside * pools * mix(Dimmed * (0.5 + 0.5 * falls), White * (0.2 + 0.95 * falls) / (0.75 + 0.07 * far), Office(place));
}

