// Long or wide surfaces below the rows of lights. Lit per pixel.
#include "Storage/Rows"

#ifdef FRAGMENT
void main() { fragColour = vec4(ApplyFog(Under(surface.colour.rgb, Rows(surface.position, Normal()))) + Dither(), 1); }
#endif
