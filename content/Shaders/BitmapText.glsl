// Letters of a pixel font.
#pragma blend alpha
#include "Stage"
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1);
uniform float _Alpha = 1;

#ifdef FRAGMENT
void main()
{
    picture = seen.colour * _Color;
    picture.a *= _Alpha * texture(_MainTex, seen.uv.xy).r;
    if (picture.a < 0.01) discard;
}
#endif
