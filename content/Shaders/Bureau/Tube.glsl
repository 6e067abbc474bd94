// The tubes under the ceilings: white while the office is lit, and almost invisible otherwise.
#include "Common"
#include "Bureau/Tubes"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;

#ifdef FRAGMENT
void main() { fragColour = vec4(ApplyFog(_Color.rgb * surface.colour.rgb * _Albedo * mix(vec3(0.05, 0.07, 0.13), vec3(1), OfficeBrightness(surface.position))), 1); }
#endif
