// The light that the stake at the destination of a walk throws on the ground.
#pragma blend add
#include "Common"
uniform float _QuiotsIntensity = 0;  // 0 to 0.75

#ifdef FRAGMENT
void main() { fragColour = vec4(surface.colour.rgb, surface.colour.a * surface.colour.a * _QuiotsIntensity * 0.5); }
#endif
