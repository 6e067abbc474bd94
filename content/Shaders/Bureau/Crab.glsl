// Hermit crabs. They get darker with the office light, but never disappear.
#include "Common"
#include "Bureau/Tubes"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _BureauCrabAlbedo = 1;

#ifdef FRAGMENT
void main()
{
    vec3 baseColour = _Color.rgb * surface.colour.rgb * _Albedo, normal = Normal();
    vec3 lit = Lit(baseColour, normal) + baseColour * TubeLight(surface.position, normal);
    fragColour = vec4(ApplyFog(max(lit, baseColour * mix(0.22, 0.5, _BureauCrabAlbedo))) + Dither(), 1);
}
#endif
