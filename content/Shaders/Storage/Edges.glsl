// Edges of the stored objects, which fade with the light.
#pragma blend alpha
#include "Storage/Rows"
uniform float _Least = 0;      // minimum for objects with a lamp of their own, until the front row goes out as the last one

#ifdef FRAGMENT
void main()
{
    float light = max(LampLight(surface.position, vec3(0.5, 0.5, -0.7)), _Least * RowBrightness(FirstRow));
    fragColour = surface.colour;
    fragColour.a *= min(light, 1) * Coverage() * (1 - FogAmount());
}
#endif
