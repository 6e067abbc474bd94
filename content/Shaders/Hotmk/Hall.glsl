// Rock in its own colour, without lighting: most of the hall is out of reach of any light.
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;

#ifdef FRAGMENT
void main() { fragColour = vec4(_Color.rgb * surface.colour.rgb * _Albedo + Dither(), 1); }
#endif
