// Their outlines stay a moment longer than they do.
#pragma blend alpha
#include "Stage"
#include "Forest/Presence"
uniform vec4 _Color = vec4(1);

#ifdef FRAGMENT
void main()
{
    picture = _Color * seen.colour;
    picture.a *= sqrt(Presence()) * Covered() * (1 - Distance());
}
#endif
