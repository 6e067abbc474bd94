// A texture as it is, in no light but its own.
#pragma blend alpha
#include "Stage"
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Alpha = 1;
uniform vec2 _Offset2 = vec2(0);

#ifdef FRAGMENT
void main()
{
    picture = texture(_MainTex, seen.uv.xy + _Offset2) * _Color * seen.colour;
    picture.rgb *= _Albedo;
    picture.a *= _Alpha;
}
#endif
