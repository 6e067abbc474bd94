// A chain that sways with the house. It is cut off below _ClipBottom, where the bell hangs.
#pragma blend alpha
#include "Common"
#include "Restaurant/Sway"
uniform vec4 _Color = vec4(1);
uniform float _ClipBottom = -100;

#ifdef FRAGMENT
void main()
{
    if (surface.position.y < _ClipBottom) discard;
    fragColour = _Color * surface.colour;
    fragColour.a *= Coverage() * (1 - FogAmount());
}
#endif
