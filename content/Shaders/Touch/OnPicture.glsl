// Places corners on the picture itself: x and y go from 0 to 1 across and up it.
#pragma blend add
#pragma depth off
#include "Common"

#ifdef VERTEX
void TransformVertex()
{
    vec3 place = (World * vec4(position, 1)).xyz;
    SetWorldPosition(place);
    gl_Position = vec4(place.xy * 2 - 1, 0, 1);
}
#endif
