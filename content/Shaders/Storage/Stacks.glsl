// Shelves and small objects below the rows of lights. Their light is computed per vertex.
#include "Storage/Rows"

#ifdef VERTEX
void TransformVertex()
{
    vec3 worldPosition = (World * vec4(position, 1)).xyz;
    SetWorldPosition(worldPosition);
#ifdef FACES
    surface.colour.rgb = ApplyLampLight(surface.colour.rgb, LampLight(worldPosition, surface.normal));
#endif
}
#endif

#ifdef FRAGMENT
void main() { fragColour = vec4(ApplyFog(surface.colour.rgb) + Dither(), 1); }
#endif
