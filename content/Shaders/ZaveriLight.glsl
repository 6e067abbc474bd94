// Light in the air that ignores the fog. It covers half the screen, so it does as little as possible for each pixel.
#pragma blend add
#include "Common"
uniform float _Albedo = 1;

#ifdef FRAGMENT
void main() { fragColour = vec4(surface.colour.rgb * _Albedo, surface.colour.a * surface.colour.a); }
#endif
