// Signs and sights, drawn in light, which appear as the truck comes near.
#pragma blend add
#include "Common"
uniform float _Albedo = 0;
uniform float _Heat = 0;         // 0 to 1: rises near the truck
uniform float _HeatProfile = 0;  // strength of the pulsing, 0 to 1
uniform float _HeatTime = 0;     // phase of the pulsing, 0 to 2 pi
uniform float _Cold = 0.6;       // brightness at a heat of 0

#ifdef FRAGMENT
void main()
{
    float bright = _Cold + (1 - _Cold) * _Heat + 0.15 * _HeatProfile * sin(_HeatTime * 3);
    fragColour = vec4(surface.colour.rgb * bright, surface.colour.a * _Albedo * Coverage());
}
#endif
