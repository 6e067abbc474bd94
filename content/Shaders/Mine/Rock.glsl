// What stands around the crossing is cut open towards the viewer, from wherever he looks.
#include "Stage"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Cut = 2.6;      // metres from the middle of the crossing

#ifdef FRAGMENT
void main()
{
    if (dot(seen.place.xz, normalize(Ahead.xz)) < -_Cut) discard;
    picture = vec4(Faded(Lit(_Color.rgb * seen.colour.rgb * _Albedo, Normal())) + Grain(), 1);
}
#endif
