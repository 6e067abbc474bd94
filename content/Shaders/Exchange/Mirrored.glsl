// Reflections in the black water: upside down, lit by the same flashlight, but darker and with ripples.
#include "Common"
#include "Exchange/Beam"
uniform vec4 _Color = vec4(1);
uniform float _Strength = 0.62;

#ifdef VERTEX
void TransformVertex()
{
    vec3 worldPosition = (World * vec4(position, 1)).xyz;
    worldPosition.x += 0.09 * sin(worldPosition.y * 2.6 + Time.x * 1.1) * min(-worldPosition.y, 1);
    SetWorldPosition(worldPosition);
}
#endif
#ifdef FRAGMENT
void main()
{
    vec3 worldPosition = surface.position * vec3(1, -1, 1), normal = Normal() * vec3(1, -1, 1);
    float rows = 0.78 + 0.22 * sin(surface.position.y * 9 + 0.8 * sin(surface.position.x * 0.9 + Time.x * 0.7) + Time.x * 1.3);
    vec3 baseColour = _Color.rgb * surface.colour.rgb;
    fragColour = vec4(baseColour * (0.5 * Light(normal) * (1 - FogAmount()) + 2.3 * Flashlight(worldPosition, normal)) * _Strength * rows * exp(-worldPosition.y * 0.05) + 0.5 * FogColour * FogAmount() + Dither(), 1);
}
#endif
