// Rock and dark, in their own colours: most of the hall lies in no lamp's reach.
#include "Stage"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;

#ifdef FRAGMENT
void main() { picture = vec4(_Color.rgb * seen.colour.rgb * _Albedo + Grain(), 1); }
#endif
