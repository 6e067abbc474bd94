// Text on labels, which is only readable in the light.
#define LOOKS
#include "Text"
#include "Exchange/Beam"

#ifdef FRAGMENT
void main()
{
    vec3 light = Flashlight(surface.position) + Light(normalize(CameraPosition.xyz - surface.position)) * 0.5;
    fragColour = vec4(surface.colour.rgb * _Color.rgb * min(light, vec3(1)), surface.colour.a * _Alpha * GlyphCoverage(surface.uv.xy, 0) * clamp(light.r * 4, 0, 1));
}
#endif
