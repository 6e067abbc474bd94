// The thin lines on her wings.
#pragma blend alpha
#include "Rozoze/Beat"

#ifdef FRAGMENT
void main() { picture = vec4(_Color.rgb * seen.colour.rgb * _Albedo, seen.colour.a * Covered() * (1 - Distance())); }
#endif
