// The visible beam, densest near the flashlight and along its axis.
#pragma blend add
#include "Common"
#include "Exchange/Beam"
uniform float _Strength = 1.2;

#ifdef VERTEX
// Without light the beam collapses to a point.
void TransformVertex() { SetWorldPosition(_SpotlightIntensity < 0.001 ? vec3(0) : (World * vec4(position, 1)).xyz); }
#endif
#ifdef FRAGMENT
void main()
{
    vec3 fromLamp = surface.position - _SpotlightOrigin.xyz, axis = _SpotlightDirection.xyz;
    float along = dot(fromLamp, axis), far = clamp(along / _SpotlightDistance, 0, 1);
    vec3 outwards = normalize(fromLamp - axis * along + vec3(0.0001));
    float halfAngle = _SpotlightAngle * 0.5;
    vec3 normal = outwards * cos(halfAngle) - axis * sin(halfAngle);
    float facing = abs(dot(normal, normalize(CameraPosition.xyz - surface.position)));
    float strength = _SpotlightIntensity * _Strength * facing * facing * (1 - far) * (1 - far) * (1 - far) * smoothstep(0.0, 0.6, along);
    fragColour = vec4(_SpotlightColor.rgb, strength);
}
#endif
