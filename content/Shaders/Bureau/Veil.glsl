// Darkness in front of a house. Its lower edge stays open, so that characters there remain visible.
#pragma blend alpha
#include "Common"
uniform vec4 _Color = vec4(0, 0, 0, 1);
uniform float _Alpha = 0;
const float Strongest = 0.82;

#ifdef FRAGMENT
void main() { fragColour = vec4(_Color.rgb, _Color.a * _Alpha * Strongest * smoothstep(-1, 6, surface.position.y)); }
#endif
