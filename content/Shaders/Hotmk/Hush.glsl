// The rest of the hall, while somebody speaks: at a third, and brighter around whoever it is. A fire stays a fire: of its own colour least is lost.
#pragma blend multiply
#pragma depth off
#include "Panel"
uniform float _Alpha = 0;
uniform vec3 _Third = vec3(0.46, 0.34, 0.31);
uniform float _Clear = 0.8;      // metres to each side of him
uniform float _Soft = 2.4;

#ifdef FRAGMENT
void main() { fragColour = vec4(mix(vec3(1), _Third, _Alpha * mix(0.45, 1, smoothstep(_Clear, _Clear + _Soft, length(surface.uv.xy)))), 1); }
#endif
