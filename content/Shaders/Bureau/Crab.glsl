// Hermit crabs: as bright as the office is lit, and never quite gone.
#include "Stage"
#include "Bureau/Tubes"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _BureauCrabAlbedo = 1;

#ifdef FRAGMENT
void main()
{
    vec3 own = _Color.rgb * seen.colour.rgb * _Albedo, normal = Normal();
    vec3 lit = Lit(own, normal) + own * Tubes(seen.place, normal);
    picture = vec4(Faded(max(lit, own * mix(0.22, 0.5, _BureauCrabAlbedo))) + Grain(), 1);
}
#endif
