// Things that stand in the wind: the higher, the further they lean.
#include "Solid"
uniform float _Offset = 0;     // how far something of ten metres leans

#ifdef VERTEX
void TransformVertex()
{
    vec3 place = (World * vec4(position, 1)).xyz;
    place.x += _Offset * place.y * place.y / 10;
    SetWorldPosition(place);
}
#endif
