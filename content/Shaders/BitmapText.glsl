// Text in a pixel font.
#pragma blend alpha
#include "Common"
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1);
uniform float _Alpha = 1;

#ifdef FRAGMENT
void main()
{
    fragColour = surface.colour * _Color;
    fragColour.a *= _Alpha * texture(_MainTex, surface.uv.xy).r;
    if (fragColour.a < 0.01) discard;
}
#endif
