// Furniture and people of the doctor's kitchen, while they are there.
#include "Common"
#include "Forest/Presence"
uniform vec4 _Color = vec4(1);
uniform float _Shine = 0;      // by itself, whatever the light
uniform float _Albedo = 1;
uniform float _Sleeps = 0;     // stays, and is dark in the end

#ifdef FRAGMENT
void main()
{
    float there = Presence();
    if (there <= Dust()) discard;
    vec3 own = _Color.rgb * surface.colour.rgb * mix(1, _Albedo, _Sleeps);
    fragColour = vec4(ApplyFog(max(Lit(own, Normal()), own * _Shine)) * there + Dither(), 1);
}
#endif
