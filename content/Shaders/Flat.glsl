// Faces in their own colour, whatever the light: the cheapest there are.
#include "Stage"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;

#ifdef FRAGMENT
void main() { picture = vec4(Faded(_Color.rgb * seen.colour.rgb * _Albedo), 1); }
#endif
