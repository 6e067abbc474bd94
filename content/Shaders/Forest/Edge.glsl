// Outlines, which remain visible a little longer than the objects.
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
