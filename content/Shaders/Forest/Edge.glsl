// Outlines, which fade a little later than the faces.
#pragma blend alpha
#include "Common"
#include "Forest/Presence"
uniform vec4 _Color = vec4(1);

#ifdef FRAGMENT
void main()
{
    fragColour = _Color * surface.colour;
    fragColour.a *= sqrt(Presence()) * Coverage() * (1 - FogAmount());
}
#endif
