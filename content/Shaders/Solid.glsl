// Flat faces under the lights of the scene.
#include "Stage"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Emit = 0;

#ifdef FRAGMENT
void main()
{
    vec3 own = _Color.rgb * seen.colour.rgb * _Albedo;
    picture = vec4(Faded(max(Lit(own, Normal()), own * _Emit)), 1);
}
#endif
