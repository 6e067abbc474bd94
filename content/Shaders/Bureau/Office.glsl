// Faces in a house of six storeys with cold tubes under each ceiling. They can be turned down; outside only what lamps reach is lit.
#include "Stage"
#include "Bureau/Tubes"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Emit = 0;
uniform float _Faded = 1;

#ifdef FRAGMENT
void main()
{
    vec3 own = _Color.rgb * seen.colour.rgb * _Albedo, normal = Normal();
    vec3 lit = Lit(own, normal) + mix(own, vec3(dot(own, vec3(0.3, 0.5, 0.2))), 0.15) * Tubes(seen.place, normal);
    lit = max(lit, own * _Emit * mix(0.7, 1, Office()));
    picture = vec4(mix(lit, Faded(lit), _Faded) + Grain(), 1);
}
#endif
