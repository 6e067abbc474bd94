// The clean edge where the hull has been cut open.
#include "Common"
#include "Tugboat/Peel"

#ifdef FRAGMENT
void main()
{
    if (OpeningDepth(surface.position) < 0) discard;
    fragColour = vec4(surface.colour.rgb + Dither(), 1);
}
#endif
