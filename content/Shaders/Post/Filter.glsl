// The whole picture once more, at the player's brightness.
#pragma depth off
#include "Stage"
uniform sampler2D _MainTex;
uniform float _Brightness = 1;

#ifdef FRAGMENT
void main() { picture = vec4(texture(_MainTex, seen.uv.xy).rgb * _Brightness, 1); }
#endif
