// Surfaces in their own colour, without lighting or fog.
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;

#ifdef FRAGMENT
void main() { fragColour = vec4(_Color.rgb * surface.colour.rgb * _Albedo + Dither(), 1); }
#endif
