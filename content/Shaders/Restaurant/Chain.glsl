// A chain that sways with the house, and ends where the bell hangs.
#pragma blend alpha
#include "Stage"
#include "Restaurant/Sway"
uniform vec4 _Color = vec4(1);
uniform float _ClipBottom = -100;

#ifdef FRAGMENT
void main()
{
    if (seen.place.y < _ClipBottom) discard;
    picture = _Color * seen.colour;
    picture.a *= Covered() * (1 - Distance());
}
#endif
