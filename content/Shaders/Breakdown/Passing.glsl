// Black while it rushes past, and what it is when it stands there.
#include "Stage"
uniform float _BreakdownBikeAlbedo = 1;
uniform float _Emit = 0.1;

#ifdef FRAGMENT
void main()
{
    vec3 own = seen.colour.rgb * (0.08 + 0.92 * _BreakdownBikeAlbedo);
    picture = vec4(Faded(max(Lit(own, Normal()), own * _Emit)) + Grain(), 1);
}
#endif
