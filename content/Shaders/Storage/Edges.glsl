// The edges of what lies there: they go with the light.
#pragma blend alpha
#include "Storage/Rows"
uniform float _Least = 0;      // what a lamp of their own leaves them; it goes out with the first row

#ifdef FRAGMENT
void main()
{
    float light = max(Rows(surface.position, vec3(0.5, 0.5, -0.7)), _Least * Burns(First));
    fragColour = surface.colour;
    fragColour.a *= min(light, 1) * Coverage() * (1 - FogAmount());
}
#endif
