// The rings that mark a tap.
#include "Touch/ScreenSpace"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 0;

#ifdef FRAGMENT
void main() { fragColour = vec4(_Color.rgb * surface.colour.rgb, _Albedo * 6); }
#endif
