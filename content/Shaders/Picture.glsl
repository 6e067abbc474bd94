// An unlit texture.
#pragma blend alpha
#include "Common"
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Alpha = 1;
uniform vec2 _Offset2 = vec2(0);

#ifdef FRAGMENT
void main()
{
    fragColour = texture(_MainTex, surface.uv.xy + _Offset2) * _Color * surface.colour;
    fragColour.rgb *= _Albedo;
    fragColour.a *= _Alpha;
}
#endif
