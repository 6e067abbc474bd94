// Reflections of lines in the water.
#pragma blend alpha
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Alpha = 0.4;

#ifdef FRAGMENT
void main() { fragColour = vec4(_Color.rgb * surface.colour.rgb, surface.colour.a * _Alpha * Coverage()); }
#endif
