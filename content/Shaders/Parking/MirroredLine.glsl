#pragma blend alpha
#include "Stage"
uniform vec4 _Color = vec4(1);
uniform float _Alpha = 0.4;

#ifdef FRAGMENT
void main() { picture = vec4(_Color.rgb * seen.colour.rgb, seen.colour.a * _Alpha * Covered()); }
#endif
