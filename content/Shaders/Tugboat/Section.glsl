// Where the hull has been cut: a clean edge, as of a doll's house.
#include "Common"
#include "Tugboat/Peel"

#ifdef FRAGMENT
void main()
{
    if (Opened(surface.position) < 0) discard;
    fragColour = vec4(surface.colour.rgb + Dither(), 1);
}
#endif
