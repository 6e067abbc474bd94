// The light of the flashlight on a surface: a disc with a soft edge, brightest in the middle.

uniform float _SpotlightIntensity = 0;
uniform float _SpotlightDistance = 10;  // in metres
uniform float _SpotlightAngle = 0.5;    // of the whole cone, in radians
uniform vec4 _SpotlightDirection = vec4(0, 0, 1, 0);
uniform vec4 _SpotlightOrigin = vec4(0);
uniform vec4 _SpotlightColor = vec4(1);
uniform float _SpotlightToggle = 0;     // 0 in the boat, where the light starts further away and spares the people on board

#ifdef FRAGMENT
vec3 Flashlight(vec3 worldPosition, vec3 normal)
{
    if (_SpotlightIntensity < 0.001) return vec3(0);
    vec3 direction = worldPosition - _SpotlightOrigin.xyz;
    float lampDistance = length(direction), edge = cos(_SpotlightAngle * 0.5);
    direction /= max(lampDistance, 0.001);
    float inside = clamp((dot(direction, _SpotlightDirection.xyz) - edge) / (1 - edge), 0, 1);
    float disc = smoothstep(0.0, 0.16, inside) * (0.62 + 0.38 * inside);
    // Light from the walls, which makes the surroundings visible.
    disc += 0.045 * smoothstep(-0.1, 1.0, dot(direction, _SpotlightDirection.xyz));
    float reach = 1 - smoothstep(0.45, 1.0, lampDistance / _SpotlightDistance);
    float near = mix(smoothstep(3.0, 6.0, lampDistance), smoothstep(0.2, 1.0, lampDistance), _SpotlightToggle);
    return _SpotlightColor.rgb * (_SpotlightIntensity * disc * reach * near * max(0.25 - 0.75 * dot(normal, direction), 0));
}

// Lights a surface as if it faced the flashlight.
vec3 Flashlight(vec3 worldPosition) { return Flashlight(worldPosition, normalize(_SpotlightOrigin.xyz - worldPosition)); }
#endif
