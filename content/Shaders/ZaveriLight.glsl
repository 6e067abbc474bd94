// Light in the air that no distance dims: as little work as there can be for each point, since it covers half the picture.
#pragma blend add
#include "Stage"
uniform float _Albedo = 1;

#ifdef FRAGMENT
void main() { picture = vec4(seen.colour.rgb * _Albedo, seen.colour.a * seen.colour.a); }
#endif
