// Outlines of the motorcycle at the roadside, which are fainter while it drives past.
#pragma blend alpha
#include "Common"
uniform float _BreakdownBikeAlbedo = 1;

#ifdef FRAGMENT
void main()
{
    fragColour = surface.colour;
    fragColour.a *= (0.6 + 0.4 * _BreakdownBikeAlbedo) * Coverage() * (1 - FogAmount());
}
#endif
