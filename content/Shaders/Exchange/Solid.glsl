// Flat faces, lit by the flashlight and hardly by anything else.
#include "Common"
#include "Exchange/Beam"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Emit = 0;
uniform float _Found = 2.3;     // multiplies the light of the flashlight

#ifdef FRAGMENT
void main()
{
    vec3 own = _Color.rgb * surface.colour.rgb * _Albedo, normal = Normal();
    vec3 lit = max(Lit(own, normal), own * _Emit);
    fragColour = vec4(ApplyFog(lit) + own * min(_Found * Beam(surface.position, normal), vec3(1.25)) + Dither(), 1);
}
#endif
