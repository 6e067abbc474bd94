// Letters on an old tube, drawn line by line.
#include "Classic/Letters/Look"

#ifdef VERTEX
vec2 Stray() { return vec2(0); }
#endif

#ifdef FRAGMENT
void main()
{
    Ink(Letter(seen.uv.xy) * (mod(Here().y, 2) < 1 ? 1 : 0.62));
    picture.rgb *= vec3(0.6, 1, 0.76);
}
#endif
