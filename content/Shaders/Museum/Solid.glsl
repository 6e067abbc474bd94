// Surfaces that react to the lights of the scene and to lightning.
#include "Common"
#include "Museum/Flash"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Emit = 0;
uniform float _Faded = 1;      // 0 ignores fog
uniform float _Below = 1000;   // surfaces above this height stay dark in a flash

#ifdef FRAGMENT
void main()
{
    vec3 baseColour = _Color.rgb * surface.colour.rgb * _Albedo, normal = Normal();
    vec3 lit = max(Lit(baseColour, normal), baseColour * _Emit);
    fragColour = vec4(mix(mix(lit, ApplyFog(lit), _Faded), FlashColour(normal), surface.position.y < _Below ? FlashStrength(surface.position) : 0.0) + Dither(), 1);
}
#endif
