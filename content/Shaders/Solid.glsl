// Flat faces, lit by the lights of the scene.
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Emit = 0;
uniform float _Faded = 1;      // 0 ignores the fog

#ifdef FRAGMENT
void main()
{
    vec3 baseColour = _Color.rgb * surface.colour.rgb * _Albedo;
    vec3 lit = max(Lit(baseColour, Normal()), baseColour * _Emit);
    fragColour = vec4(mix(lit, ApplyFog(lit), _Faded) + Dither(), 1);
}
#endif
