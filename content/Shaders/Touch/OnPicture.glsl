// Places corners on the picture itself: x and y go from 0 to 1 across and up it.
#pragma blend add
#pragma depth off
#include "Common"

#ifdef VERTEX
void TransformVertex()
{
    vec3 screenPosition = (World * vec4(position, 1)).xyz;
    SetWorldPosition(screenPosition);
    gl_Position = vec4(screenPosition.xy * 2 - 1, 0, 1);
}
#endif
