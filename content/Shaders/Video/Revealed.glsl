// Thin lines that are only visible in the beam of one spotlight.
#pragma blend alpha
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _SpotlightIntensity = 0;
uniform float _SpotlightDistance = 10;  // in metres
uniform float _SpotlightAngle = 0.7;    // of the whole cone, in radians
uniform vec4 _SpotlightDirection = vec4(0);
uniform vec4 _SpotlightOrigin = vec4(0);
uniform vec4 _SpotlightColor = vec4(1);

#ifdef FRAGMENT
void main()
{
    vec3 fromLamp = surface.position - _SpotlightOrigin.xyz;
    float angle = acos(clamp(dot(normalize(fromLamp), _SpotlightDirection.xyz), -1, 1));
    float lit = (1 - smoothstep(0.35, 0.5, angle / _SpotlightAngle)) * max(1 - length(fromLamp) / _SpotlightDistance, 0) * _SpotlightIntensity;
    fragColour = vec4(_SpotlightColor.rgb * _Color.rgb * surface.colour.rgb, _Color.a * surface.colour.a * min(lit, 1) * Coverage());
}
#endif
