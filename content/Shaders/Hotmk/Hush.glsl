// Darkens the hall during conversations, and less around the speaker. Red is darkened least, so that the fire keeps its colour.
#pragma blend multiply
#pragma depth off
#include "Panel"
uniform float _Alpha = 0;
uniform vec3 _Third = vec3(0.46, 0.34, 0.31);  // remaining brightness at full strength
uniform float _Clear = 0.8;                    // radius around the speaker that stays brighter, in metres
uniform float _Soft = 2.4;                     // width of its edge, in metres

#ifdef FRAGMENT
void main() { fragColour = vec4(mix(vec3(1), _Third, _Alpha * mix(0.45, 1, smoothstep(_Clear, _Clear + _Soft, length(surface.uv.xy)))), 1); }
#endif
