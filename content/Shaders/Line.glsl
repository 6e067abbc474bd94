// Thin bright lines with the same width at any distance, which fade into the fog.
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
