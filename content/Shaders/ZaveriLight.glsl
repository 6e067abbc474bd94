// Light in the air that no distance dims: as little work as there can be for each point, since it covers half the picture.
#pragma blend add
#include "Common"
uniform float _Albedo = 1;

#ifdef FRAGMENT
void main() { fragColour = vec4(surface.colour.rgb * _Albedo, surface.colour.a * surface.colour.a); }
#endif
