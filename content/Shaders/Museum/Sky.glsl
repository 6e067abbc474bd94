// A thunderstorm from inside: the last light above the horizon, low clouds, and flashes from one of eight sides.
// Everything in it is so soft that colours per vertex are enough.
#pragma depth test
#include "Common"
uniform vec4 _Color = vec4(0.042, 0.052, 0.125, 1);    // above
uniform vec4 _Low = vec4(0.13, 0.15, 0.29, 1);         // at the horizon
uniform vec4 _Glow = vec4(0.40, 0.31, 0.45, 1);        // at the horizon in the middle of the screen, behind the houses
uniform float _To = 1;         // the side of the flash, from 1 to 8
uniform float _Blend = 0;      // brightness of the flash

#ifdef VERTEX
void TransformVertex()
{
    vec3 worldPosition = (World * vec4(position, 1)).xyz, viewDirection = normalize(worldPosition - CameraPosition.xyz);
    SetWorldPosition(worldPosition);
    vec2 side = normalize(viewDirection.xz), middle = normalize(CameraDirection.xz);
    float up = clamp(viewDirection.y * 3.2, 0, 1), angle = atan(side.x, side.y);
    float cloud = 0.5 + 0.5 * sin(angle * 5 + up * 9 + Time.x * 0.05 + 1.4 * sin(angle * 3 - up * 13));
    vec3 dark = mix(_Low.rgb, _Color.rgb, sqrt(up)) * (0.86 + 0.3 * cloud * up);
    // Depends on the position on the dome, not on the angle, so that it stays behind the houses when seen from above.
    float horizonGlow = max(1 - max(position.y + 8, 0) / 44, 0);
    dark += _Glow.rgb * horizonGlow * horizonGlow * smoothstep(0.9, 1.0, dot(side, middle));
    // Black below the floor.
    float edge = -1.15 * max(CameraPosition.y - World[3].y, 0);
    dark *= smoothstep(edge - 4, edge, position.y);
    float near = 0.5 + 0.5 * cos(angle - (_To - 1) * 0.7854);
    vec3 bright = mix(vec3(0.56, 0.60, 0.74), vec3(0.36, 0.41, 0.58), cloud * up * (1.2 - near));
    surface.colour = vec4(mix(dark, bright, _Blend * (0.55 + 0.45 * near)), 1);
}
#endif
#ifdef FRAGMENT
void main() { fragColour = vec4(surface.colour.rgb + Dither(), 1); }
#endif
