// A wall that fades out pixel by pixel. It is never transparent, so it hides everything behind its remaining pixels.
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Emit = 0;
uniform float _Lit = 1;  // 0: not affected by lights
uniform float _Alpha = 1;

#ifdef FRAGMENT
void main()
{
    if (_Alpha < 1 && _Alpha <= InterleavedGradientNoise()) discard;
    vec3 baseColour = _Color.rgb * surface.colour.rgb * _Albedo;
    fragColour = vec4(ApplyFog(max(Lit(baseColour, Normal()) * _Lit, baseColour * _Emit)) + Dither(), 1);
}
#endif
