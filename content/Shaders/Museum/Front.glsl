// A wall that fades out when the room behind it is shown.
#pragma blend alpha
#include "Common"
#include "Museum/Night"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Emit = 0;
uniform float _Alpha = 1;

#ifdef FRAGMENT
void main()
{
    vec3 own = _Color.rgb * surface.colour.rgb, normal = Normal(), lit = max(Lit(own * _Albedo, normal), own * _Albedo * _Emit);
    fragColour = vec4(AtNight(lit, own, normal, (1 - _Albedo) * (1 - _Emit)), _Alpha * surface.colour.a);
}
#endif
