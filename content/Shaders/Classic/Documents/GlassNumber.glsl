// A number in a pixel font on a side of the die, which turns with it.
#pragma blend alpha
#pragma depth test
#pragma edges hard
#include "Common"
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1);
uniform float _ZiruvodoAlpha = 1;

#ifdef VERTEX
void TransformVertex() { SetWorldPosition((World * vec4(position, 1)).xyz); }
#endif

#ifdef FRAGMENT
void main()
{
    if (texture(_MainTex, surface.uv.xy).r < 0.5) discard;
    fragColour = surface.colour * _Color;
    fragColour.a *= _ZiruvodoAlpha;
}
#endif
