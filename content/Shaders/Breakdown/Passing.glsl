// The motorcycle at the roadside: nearly black while it drives past, normal when it returns.
#include "Common"
uniform float _BreakdownBikeAlbedo = 1;
uniform float _Emit = 0.1;

#ifdef FRAGMENT
void main()
{
    vec3 baseColour = surface.colour.rgb * (0.08 + 0.92 * _BreakdownBikeAlbedo);
    fragColour = vec4(ApplyFog(max(Lit(baseColour, Normal()), baseColour * _Emit)) + Dither(), 1);
}
#endif
