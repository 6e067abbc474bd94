// Unlit faces in their own colour.
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;

#ifdef FRAGMENT
void main() { fragColour = vec4(ApplyFog(_Color.rgb * surface.colour.rgb * _Albedo), 1); }
#endif
