// Cloth with a lamp behind it: "_Blend" is how much of the lamp comes through.
#include "Stage"
#include "Museum/Night"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 0.1;
uniform float _Emit = 0.15;
uniform float _Blend = 0;

#ifdef FRAGMENT
void main()
{
    vec3 own = _Color.rgb * seen.colour.rgb, normal = Normal();
    picture = vec4(mix(AtNight(Lit(own * _Albedo, normal) + own * _Emit, own, normal, 1), own, _Blend) + Grain(), 1);
}
#endif
