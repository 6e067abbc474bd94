// Neon tubes: pale in the middle, with a coloured glow around them.
#pragma blend add
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Tube = 0.14;    // width of the tube, as a fraction of the whole line

#ifdef FRAGMENT
void main()
{
#if defined(LINES)
    float fromMiddle = length(across);
#else
    float fromMiddle = 0;
#endif
    float tube = 1 - smoothstep(_Tube * 0.6, _Tube, fromMiddle), halo = pow(max(1 - fromMiddle, 0), 3) * 0.55;
    vec3 baseColour = _Color.rgb * surface.colour.rgb;
    vec3 light = mix(baseColour, vec3(1), 0.45) * tube + baseColour * halo;
    fragColour = vec4(light * _Albedo, 1);
}
#endif
