// Letters from signed distances, sharp at any size: the texture's alpha is 0.5 at their edge.
#pragma blend alpha
#include "Stage"
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1);
uniform float _Alpha = 1;
uniform float _FaceDilate = 0;

#ifdef FRAGMENT
void main()
{
    float distance = texture(_MainTex, seen.uv.xy).a + _FaceDilate * 0.25;
    float pixel = fwidth(distance) * 0.7;
    picture = seen.colour * _Color;
    picture.a *= _Alpha * smoothstep(0.5 - pixel, 0.5 + pixel, distance);
}
#endif
