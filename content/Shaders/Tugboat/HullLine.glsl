// The outlines of the hull. They disappear together with its faces.
#pragma blend alpha
#include "Common"
#include "Tugboat/Peel"

#ifdef FRAGMENT
void main()
{
    if (_TugboatPeel > 0 && IsInCutawaySide(surface.position) && OpeningDepth(surface.position) > 0) discard;
    fragColour = surface.colour;
    fragColour.a *= Coverage() * (1 - FogAmount());
}
#endif
