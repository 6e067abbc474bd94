// Still water, which reflects the sky. Its swell is visible only at a flat angle.
// It writes no depth, so that reflections can be drawn into it afterwards.
#pragma depth test
#include "Common"
uniform vec4 _Horizon = vec4(0.2, 0.2, 0.36, 1);
uniform vec4 _Zenith = vec4(0.03, 0.035, 0.09, 1);
uniform float _Height = 0.12;
uniform float _Dim = 0.8;

#ifdef FRAGMENT
void main()
{
    vec3 toCamera = CameraPosition.xyz - surface.position;
    float up = toCamera.y * inversesqrt(dot(toCamera, toCamera)), swell = 0.05 * sin(surface.position.z * 0.21 + surface.position.x * 0.09 + Time.x * 0.35);
    fragColour = vec4(mix(_Horizon.rgb, _Zenith.rgb, smoothstep(0.0, 1.0, up / _Height + swell)) * _Dim + Dither(), 1);
}
#endif
