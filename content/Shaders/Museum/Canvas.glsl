// Cloth with a lamp behind it: "_Blend" is how much of the lamp comes through.
#include "Stage"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 0.1;
uniform float _Blend = 0;

#ifdef FRAGMENT
void main()
{
    vec3 own = _Color.rgb * seen.colour.rgb;
    picture = vec4(Faded(mix(Lit(own * _Albedo, Normal()), own, _Blend)) + Grain(), 1);
}
#endif
