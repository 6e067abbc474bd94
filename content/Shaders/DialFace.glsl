// A section of the act selection: printed, and lit from below when the player has chosen it.
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Threshold = 0;  // strength of the light from below, 0 to 1

#ifdef FRAGMENT
void main()
{
    vec3 print = _Color.rgb * surface.colour.rgb;
    fragColour = vec4(print * _Albedo + (print + vec3(0.16, 0.10, 0.03)) * _Threshold * 0.55, 1);
}
#endif
