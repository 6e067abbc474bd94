// Struck by a machine that never hits the same place twice.
#include "Classic/Letters/Look"
uniform vec4 _Displace = vec4(1, 3, 0, 0);     // within so many pixels
uniform float _Ink = 1;

#ifdef VERTEX
vec2 Stray() { return (vec2(Chance(Spot()), Chance(Spot() + 31)) - 0.5) * _Displace.xy; }
#endif

#ifdef FRAGMENT
void main() { Ink(Letter(seen.uv.xy) * _Ink * (Chance(seen.uv2.zw) > 0.7 ? 0.72 : 1) * (Chance(Here()) > 0.93 ? 0.5 : 1)); }
#endif
