// Darkness over the whole picture.
#pragma blend alpha
#pragma depth off
#include "Stage"
uniform float _Alpha = 0;

#ifdef VERTEX
// The mesh is the picture itself, from 0 to 1.
void Place()
{
    Show(vec3(0));
    gl_Position = vec4(position.xy * 2 - 1, 0, 1);
}
#endif

#ifdef FRAGMENT
void main() { picture = vec4(0, 0, 0, _Alpha); }
#endif
