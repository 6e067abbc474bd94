// The tubes under the ceilings: white while the office is lit, and hardly there when it is not.
#include "Stage"
#include "Bureau/Tubes"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;

#ifdef FRAGMENT
void main() { picture = vec4(Faded(_Color.rgb * seen.colour.rgb * _Albedo * mix(vec3(0.05, 0.07, 0.13), vec3(1), Office(seen.place))), 1); }
#endif
