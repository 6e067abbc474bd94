// Letters painted on signs and hulls: a lamp finds them, and the mist takes them.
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
