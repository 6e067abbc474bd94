// Thin lines on the wings.
#pragma blend alpha
#include "Rozoze/Beat"

#ifdef FRAGMENT
void main() { fragColour = vec4(_Color.rgb * surface.colour.rgb * _Albedo, surface.colour.a * Coverage() * (1 - FogAmount())); }
#endif
