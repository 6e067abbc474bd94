// Lightning at the gate: soft spots that are visible during the flash.
#pragma blend add
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Blend = 0;      // brightness of the flash

#ifdef FRAGMENT
void main() { fragColour = vec4(_Color.rgb * surface.colour.rgb, _Blend * surface.colour.a * surface.colour.a); }
#endif
