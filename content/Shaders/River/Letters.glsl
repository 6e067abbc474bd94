// Painted text on signs and hulls. It is lit by lamps, and fades into the fog.
#define LOOKS
#include "Text"

#ifdef FRAGMENT
void main()
{
    vec3 light = Light(normalize(CameraPosition.xyz - surface.position));
    fragColour = surface.colour * _Color;
    fragColour.rgb = ApplyFog(fragColour.rgb * min(light + 0.4, vec3(1)));
    fragColour.a *= _Alpha * GlyphCoverage(surface.uv.xy, 0) * (1 - FogAmount());
}
#endif
