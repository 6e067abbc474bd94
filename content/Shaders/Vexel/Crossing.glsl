// A turntable of light. It turns faster while the truck stays near, and closes to a ring when the truck may turn back.
#pragma blend add
#pragma depth off
#include "Common"
uniform float _Albedo = 0;
uniform float _Heat = 0;           // 0 to 1: rises near the truck
uniform float _HeatTime = 0;       // phase of the rotation, 0 to 2 pi
uniform float _HeatProfile = 0;
uniform float _JumpDirection = 1;  // direction of the rotation, 1 or -1
uniform float _JumpHint = 0;       // 1 closes the gaps
uniform float _Dashes = 16;

#ifdef FRAGMENT
void main()
{
    vec2 fromCentre = surface.position.xz - (World * vec4(0, 0, 0, 1)).xz;
    float dashPosition = atan(fromCentre.y, fromCentre.x) / 6.2831853 * _Dashes + _JumpDirection * _HeatTime * _Dashes / 6.2831853;
    float gap = mix(0.55, 0, _JumpHint), dash = smoothstep(gap - 0.08, gap + 0.02, abs(fract(dashPosition) * 2 - 1));
    vec3 light = mix(surface.colour.rgb, vec3(1), 0.5 * _JumpHint) * (0.35 + 0.65 * _Heat);
    fragColour = vec4(light * dash, surface.colour.a * _Albedo * Coverage());
}
#endif
