// What the lamp of the radio lends to the air before it.
#pragma blend add
#include "Stage"
uniform float _RadioAlpha = 1;
uniform float _RadioLamp = 0;

#ifdef FRAGMENT
void main()
{
    float strength = seen.colour.a * Covered();
    picture = vec4(seen.colour.rgb, strength * strength * _RadioAlpha * _RadioLamp);
}
#endif
