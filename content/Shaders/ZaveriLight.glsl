// Glows, which ignore the fog.
#pragma blend add
#include "Common"
uniform float _Albedo = 1;

#ifdef FRAGMENT
void main() { fragColour = vec4(surface.colour.rgb * _Albedo, surface.colour.a * surface.colour.a); }
#endif
