// A house, which is dark until it is lit.
#include "Common"
#include "Museum/Night"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 0.1;

#ifdef FRAGMENT
void main()
{
    vec3 baseColour = _Color.rgb * surface.colour.rgb, normal = Normal();
    fragColour = vec4(ApplyNight(Lit(baseColour * _Albedo, normal), baseColour, normal, 1 - _Albedo) + Dither(), 1);
}
#endif
