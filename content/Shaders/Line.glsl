// Thin bright lines, as wide far away as near, that fade with distance.
#pragma blend alpha
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Alpha = 1;

#ifdef FRAGMENT
void main()
{
    fragColour = _Color * surface.colour;
    fragColour.rgb *= _Albedo;
    fragColour.a *= _Alpha * Coverage() * (1 - FogAmount());
}
#endif
