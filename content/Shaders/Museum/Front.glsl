// A wall that fades while one looks at what is behind it.
#pragma blend alpha
#include "Stage"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Emit = 0;
uniform float _Alpha = 1;

#ifdef FRAGMENT
void main()
{
    vec3 own = _Color.rgb * seen.colour.rgb * _Albedo;
    picture = vec4(Faded(max(Lit(own, Normal()), own * _Emit)), _Alpha * seen.colour.a);
}
#endif
