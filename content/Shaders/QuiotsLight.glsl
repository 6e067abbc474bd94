// What the landing stake throws on the ground; its strength is the same for all who look.
#pragma blend add
#include "Common"
uniform float _QuiotsIntensity = 0;

#ifdef FRAGMENT
void main() { fragColour = vec4(surface.colour.rgb, surface.colour.a * surface.colour.a * _QuiotsIntensity * 0.5); }
#endif
