// A house whose own colours wait for a lamp.
#include "Stage"
#include "Museum/Night"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 0.1;

#ifdef FRAGMENT
void main()
{
    vec3 own = _Color.rgb * seen.colour.rgb, normal = Normal();
    picture = vec4(AtNight(Lit(own * _Albedo, normal), own, normal, 1 - _Albedo) + Grain(), 1);
}
#endif
