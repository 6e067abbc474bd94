// The edges of what lies there: they go with the light.
#pragma blend alpha
#include "Storage/Rows"
uniform float _Least = 0;      // what a lamp of their own leaves them; it goes out with the first row

#ifdef FRAGMENT
void main()
{
    float light = max(Rows(seen.place, vec3(0.5, 0.5, -0.7)), _Least * Burns(First));
    picture = seen.colour;
    picture.a *= min(light, 1) * Covered() * (1 - Distance());
}
#endif
