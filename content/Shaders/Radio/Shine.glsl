// Glow of the dial in front of the radio.
#pragma blend add
#include "Common"
uniform float _RadioAlpha = 1;
uniform float _RadioLamp = 0;

#ifdef FRAGMENT
void main()
{
    float strength = surface.colour.a * Coverage();
    fragColour = vec4(surface.colour.rgb, strength * strength * _RadioAlpha * _RadioLamp);
}
#endif
