// Flat faces, lit by the flashlight and the lights of the scene.
#include "Common"
#include "Exchange/Beam"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Emit = 0;
uniform float _Found = 2.3;     // multiplies the light of the flashlight

#ifdef FRAGMENT
void main()
{
    vec3 baseColour = _Color.rgb * surface.colour.rgb * _Albedo, normal = Normal();
    vec3 lit = max(Lit(baseColour, normal), baseColour * _Emit);
    fragColour = vec4(ApplyFog(lit) + baseColour * min(_Found * Flashlight(surface.position, normal), vec3(1.25)) + Dither(), 1);
}
#endif
