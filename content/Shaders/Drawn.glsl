// Trees that lean towards the middle from both sides, and sway in the wind.
#include "Solid"
uniform float _Wind = 0.15;    // strength of the swaying, 0 to 1
uniform float _Low = 1;        // angle by which they lean, in degrees
uniform float _Middle = 0;     // x coordinate towards which they lean, from either side

#ifdef VERTEX
void TransformVertex()
{
    vec3 worldPosition = (World * vec4(position, 1)).xyz;
    float height = position.y, side = worldPosition.x > _Middle ? -1.0 : 1.0;
    worldPosition.x += height * (side * tan(radians(_Low)) + 0.09 * _Wind * sin(Time.x * (1 + _Wind) + worldPosition.x));
    SetWorldPosition(worldPosition);
}
#endif
