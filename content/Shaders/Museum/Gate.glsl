// Lightning that falls in through the gate: soft spots, there as long as it flashes.
#pragma blend add
#include "Stage"
uniform vec4 _Color = vec4(1);
uniform float _Blend = 0;      // how bright the flash is

#ifdef FRAGMENT
void main() { picture = vec4(_Color.rgb * seen.colour.rgb, _Blend * seen.colour.a * seen.colour.a); }
#endif
