// Rock and dark, in their own colours: most of the hall lies in no lamp's reach.
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;

#ifdef FRAGMENT
void main() { fragColour = vec4(_Color.rgb * surface.colour.rgb * _Albedo + Dither(), 1); }
#endif
