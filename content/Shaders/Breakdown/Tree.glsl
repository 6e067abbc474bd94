// Leaves and grass in the wind, which sway more with height. A passing motorcycle bends what is near it.
#include "Solid"
uniform float _BreakdownTreeAmplitude = 1;    // 1 in calm air, up to 3 in the gust of the motorcycle
uniform float _BreakdownTreeTime = 0;         // phase of the swaying, 0 to 2 pi
uniform vec4 _BreakdownTreeOrigin = vec4(0);  // position of the motorcycle
uniform float _BreakdownTreeRadius = 1;       // distance up to which the gust reaches, in metres
uniform float _Sway = 0.05;                   // in metres, at a height of ten

#ifdef VERTEX
void TransformVertex()
{
    vec3 worldPosition = (World * vec4(position, 1)).xyz;
    float high = worldPosition.y * worldPosition.y / 100;
    float wave = sin(_BreakdownTreeTime + worldPosition.x * 0.9) + 0.5 * sin(2 * _BreakdownTreeTime - worldPosition.y * 1.3 + worldPosition.z);
    vec3 away = worldPosition - _BreakdownTreeOrigin.xyz;
    float near = max(1 - length(away) / _BreakdownTreeRadius, 0), gust = (_BreakdownTreeAmplitude - 1) / 2;
    worldPosition += _Sway * high * _BreakdownTreeAmplitude * vec3(wave, 0.3 * wave, 0);
    worldPosition += gust * near * vec3(-1.6, -0.25, -0.5) * min(worldPosition.y * 0.25, 1);
    SetWorldPosition(worldPosition);
}
#endif
