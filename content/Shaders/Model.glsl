// Small things that come up out of the dark: like solid ones, but they can be half there.
#pragma blend alpha
#pragma depth write
#include "Stage"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Emit = 0;
uniform float _Alpha = 1;

#ifdef FRAGMENT
void main()
{
    vec3 own = _Color.rgb * seen.colour.rgb * _Albedo;
    picture = vec4(Faded(max(Lit(own, Normal()), own * _Emit)), _Alpha);
}
#endif
