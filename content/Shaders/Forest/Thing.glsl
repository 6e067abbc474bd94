// Furniture and characters of the doctor's kitchen, until they disappear.
#include "Common"
#include "Forest/Presence"
uniform vec4 _Color = vec4(1);
uniform float _Shine = 0;   // minimum brightness, independent of the light
uniform float _Albedo = 1;
uniform float _Sleeps = 0;  // 1: _Albedo darkens the object; 0: it has no effect

#ifdef FRAGMENT
void main()
{
    float presence = Presence();
    if (presence <= GrainNoise()) discard;
    vec3 baseColour = _Color.rgb * surface.colour.rgb * mix(1, _Albedo, _Sleeps);
    fragColour = vec4(ApplyFog(max(Lit(baseColour, Normal()), baseColour * _Shine)) * presence + Dither(), 1);
}
#endif
