// Objects that are also lit by the lights of the scene.
#include "Storage/Rows"

#ifdef FRAGMENT
void main()
{
    vec3 baseColour = surface.colour.rgb, normal = Normal();
    fragColour = vec4(ApplyFog(baseColour * Light(normal) * RowBrightness(max(surface.position.z, FirstRow)) + ApplyLampLight(baseColour, LampLight(surface.position, normal))) + Dither(), 1);
}
#endif
