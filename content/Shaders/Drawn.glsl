// Trees in a wind that has somewhere to go.
#include "Solid"
uniform float _Wind = 0.15;    // how much they sway, 0 to 1
uniform float _Low = 1;        // degrees by which they lean
uniform float _Middle = 0;     // towards this place, from either side

#ifdef VERTEX
void TransformVertex()
{
    vec3 place = (World * vec4(position, 1)).xyz;
    float height = position.y, side = place.x > _Middle ? -1.0 : 1.0;
    place.x += height * (side * tan(radians(_Low)) + 0.09 * _Wind * sin(Time.x * (1 + _Wind) + place.x));
    SetWorldPosition(place);
}
#endif
