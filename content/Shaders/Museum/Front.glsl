// Walls, windows and open doorways of houses, which can fade out.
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
    vec3 baseColour = _Color.rgb * surface.colour.rgb, normal = Normal(), lit = max(Lit(baseColour * _Albedo, normal), baseColour * _Albedo * _Emit);
    fragColour = vec4(ApplyNight(lit, baseColour, normal, (1 - _Albedo) * (1 - _Emit)), _Alpha * surface.colour.a);
}
#endif
