// Darkens the whole screen.
#pragma blend alpha
#pragma depth off
#include "Common"
uniform float _Alpha = 0;

#ifdef VERTEX
// The mesh covers the screen, from 0 to 1.
void TransformVertex()
{
    SetWorldPosition(vec3(0));
    gl_Position = vec4(position.xy * 2 - 1, 0, 1);
}
#endif

#ifdef FRAGMENT
void main() { fragColour = vec4(0, 0, 0, _Alpha); }
#endif
