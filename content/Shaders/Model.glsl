// Lit faces that can be transparent.
#pragma blend alpha
#pragma depth write
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Emit = 0;
uniform float _Alpha = 1;

#ifdef FRAGMENT
void main()
{
    vec3 baseColour = _Color.rgb * surface.colour.rgb * _Albedo;
    fragColour = vec4(ApplyFog(max(Lit(baseColour, Normal()), baseColour * _Emit)), _Alpha);
}
#endif
