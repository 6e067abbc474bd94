// Stars that appear one after the other, the bright ones first.
#pragma blend add
#include "Common"
uniform float _BarStarAlpha = 1;   // how far the ceiling has lifted, from 0 to 1

#ifdef FRAGMENT
void main()
{
    float bright = surface.colour.a;
    float shown = smoothstep(0.0, 0.12, _BarStarAlpha - (1 - bright) * 0.75);
    fragColour = vec4(mix(vec3(0.72, 0.8, 1), vec3(1, 0.94, 0.84), fract(bright * 37)), bright * shown * Coverage());
}
#endif
