// Lightning that falls in through the gate: soft spots, there as long as it flashes.
#pragma blend add
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Blend = 0;      // how bright the flash is

#ifdef FRAGMENT
void main() { fragColour = vec4(_Color.rgb * surface.colour.rgb, _Blend * surface.colour.a * surface.colour.a); }
#endif
