// What is long or wide, under the rows.
#include "Storage/Rows"

#ifdef FRAGMENT
void main() { fragColour = vec4(ApplyFog(Under(surface.colour.rgb, Rows(surface.position, Normal()))) + Dither(), 1); }
#endif
