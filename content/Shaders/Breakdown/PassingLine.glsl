// Its edges, which one only sees once it stands.
#pragma blend alpha
#include "Stage"
uniform float _BreakdownBikeAlbedo = 1;

#ifdef FRAGMENT
void main()
{
    picture = seen.colour;
    picture.a *= (0.6 + 0.4 * _BreakdownBikeAlbedo) * Covered() * (1 - Distance());
}
#endif
