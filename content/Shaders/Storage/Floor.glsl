// Long or wide surfaces below the rows of lights. Lit per pixel.
#include "Storage/Rows"

#ifdef FRAGMENT
void main() { fragColour = vec4(ApplyFog(ApplyLampLight(surface.colour.rgb, LampLight(surface.position, Normal()))) + Dither(), 1); }
#endif
