// A pixel letter that has been put on a side, and turns with it.
#pragma blend alpha
#pragma depth test
#pragma edges hard
#include "Stage"
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1);
uniform float _ZiruvodoAlpha = 1;

#ifdef VERTEX
void Place() { Show((World * vec4(position, 1)).xyz); }
#endif

#ifdef FRAGMENT
void main()
{
    if (texture(_MainTex, seen.uv.xy).r < 0.5) discard;
    picture = seen.colour * _Color;
    picture.a *= _ZiruvodoAlpha;
}
#endif
