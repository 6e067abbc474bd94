// Fades the image that previous frames have left on the glass. Red fades fastest, blue slowest.
#pragma blend multiply
#pragma depth off
#include "Common"
uniform float _Alpha = 0.02;  // fraction lost in a sixtieth of a second; applied several times, depending on the channel

#ifdef VERTEX
void TransformVertex()
{
    SetWorldPosition(position);
    gl_Position = vec4(position.xy * 2, 0, 1);
    surface.colour = vec4(pow(vec3(max(1 - _Alpha, 0)), vec3(14, 2.4, 1.3) * Time.y * 60), 1);
}
#endif

#ifdef FRAGMENT
void main() { fragColour = surface.colour; }
#endif
