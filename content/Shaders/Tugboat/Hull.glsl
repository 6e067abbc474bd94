// The boat's outside. Where it opens, the edge glows for a moment.
#include "Common"
#include "Tugboat/Peel"
uniform float _Emit = 0;

#ifdef FRAGMENT
void main()
{
    float edge = 0;
    if (_TugboatPeel > 0 && IsInCutawaySide(surface.position))
    {
        float openingDepth = OpeningDepth(surface.position);
        if (openingDepth > 0) discard;
        edge = smoothstep(-0.5, 0, openingDepth);
    }
    vec3 baseColour = surface.colour.rgb;
    vec3 lit = max(Lit(baseColour, Normal()), baseColour * _Emit);
    fragColour = vec4(ApplyFog(lit) + edge * vec3(1, 0.55, 0.2) + Dither(), 1);
}
#endif
