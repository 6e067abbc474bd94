// Mist over the water.
#pragma blend alpha
#include "Common"
uniform float _TugboatInterior = 0;  // 1 hides the mist, as in the cabin
uniform float _TugboatMistTime = 0;  // advances by 1 per second, unless a script changes the speed of the mist
const float Height = 4.6;

#ifdef FRAGMENT
void main()
{
    vec3 p = surface.position;
    float phase = p.z * 0.11 + _TugboatMistTime * 0.07 + p.x * 0.4, up = p.y / Height;
    float bank = 0.5 + 0.3 * sin(phase + 1.4 * sin(phase * 0.37 + up * 2)) + 0.2 * sin(phase * 2.3 - up * 5 + _TugboatMistTime * 0.05);
    float heightDensity = smoothstep(0, 0.12, up) * (1 - smoothstep(0.15, 1, up));
    // Thinner between the camera and the boat.
    float density = p.x * sign(CameraPosition.x) > 0 ? 0.4 : 1.2;
    float ends = 1 - smoothstep(24, 40, abs(p.z));
    fragColour = vec4(mix(FogColour, Ambient, 0.45) + Dither(), surface.colour.a * density * bank * heightDensity * ends * (1 - _TugboatInterior));
}
#endif
