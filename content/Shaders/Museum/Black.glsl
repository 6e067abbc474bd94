// Dark objects, which ignore the lights of the scene.
#include "Common"
#include "Museum/Flash"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Deep = 0;       // 1 ignores fog and lightning

#ifdef FRAGMENT
void main()
{
    vec3 normal = Normal(), baseColour = _Color.rgb * surface.colour.rgb * _Albedo * (0.3 + 0.16 * normal.y + 0.05 * normal.x);
    fragColour = vec4(mix(mix(ApplyFog(baseColour), FlashColour(normal), FlashStrength(surface.position)), baseColour, _Deep) + Dither(), 1);
}
#endif
