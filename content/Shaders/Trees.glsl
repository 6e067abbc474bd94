// Objects in the wind. They lean further towards the top.
#include "Solid"
uniform float _Offset = 0;     // sideways displacement per metre of height, at a height of ten metres

#ifdef VERTEX
void TransformVertex()
{
    vec3 place = (World * vec4(position, 1)).xyz;
    place.x += _Offset * place.y * place.y / 10;
    SetWorldPosition(place);
}
#endif
