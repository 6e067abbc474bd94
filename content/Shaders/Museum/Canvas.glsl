// Canvas with a lamp behind it. "_Blend" is how much of the lamp shines through.
#include "Common"
#include "Museum/Night"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 0.1;
uniform float _Emit = 0.15;
uniform float _Blend = 0;

#ifdef FRAGMENT
void main()
{
    vec3 baseColour = _Color.rgb * surface.colour.rgb, normal = Normal();
    fragColour = vec4(mix(ApplyNight(Lit(baseColour * _Albedo, normal) + baseColour * _Emit, baseColour, normal, 1), baseColour, _Blend) + Dither(), 1);
}
#endif
