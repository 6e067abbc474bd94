// Light in the air, without fog. It covers half the screen, so each pixel has to be cheap.
#pragma blend add
#include "Common"
uniform float _Albedo = 1;

#ifdef FRAGMENT
void main() { fragColour = vec4(surface.colour.rgb * _Albedo, surface.colour.a * surface.colour.a); }
#endif
