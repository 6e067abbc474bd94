// Objects in the wind. They lean further towards the top.
#include "Solid"
uniform float _Offset = 0;     // sideways displacement per metre of height, at a height of ten metres

#ifdef VERTEX
void TransformVertex()
{
    vec3 worldPosition = (World * vec4(position, 1)).xyz;
    worldPosition.x += _Offset * worldPosition.y * worldPosition.y / 10;
    SetWorldPosition(worldPosition);
}
#endif
