// The light of the landing stake on the ground. Its strength is a global value.
#pragma blend add
#include "Common"
uniform float _QuiotsIntensity = 0;

#ifdef FRAGMENT
void main() { fragColour = vec4(surface.colour.rgb, surface.colour.a * surface.colour.a * _QuiotsIntensity * 0.5); }
#endif
