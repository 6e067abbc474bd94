// What the landing stake throws on the ground; its strength is the same for all who look.
#pragma blend add
#include "Stage"
uniform float _QuiotsIntensity = 0;

#ifdef FRAGMENT
void main() { picture = vec4(seen.colour.rgb, seen.colour.a * seen.colour.a * _QuiotsIntensity * 0.5); }
#endif
