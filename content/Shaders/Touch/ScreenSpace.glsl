// Places vertices on the screen: x and y from 0 to 1, starting at the lower left corner.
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
