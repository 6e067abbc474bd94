// Lines, which get darker with the office light.
#pragma blend alpha
#include "Common"
#include "Bureau/Tubes"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Alpha = 1;

#ifdef FRAGMENT
void main()
{
    fragColour = _Color * surface.colour;
    fragColour.rgb *= _Albedo * mix(0.62, 1, OfficeBrightness());
    fragColour.a *= _Alpha * Coverage() * (1 - FogAmount());
}
#endif
