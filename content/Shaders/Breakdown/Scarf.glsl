// Wool in the wind: fixed at one end, with waves that run to the other.
#include "Solid"
uniform float _Length = 1;     // in metres, backwards from the fixed end

#ifdef VERTEX
void TransformVertex()
{
    float along = clamp(-position.z / _Length, 0, 1), t = Time.x * 11;
    position.y += along * (0.09 * sin(t - along * 7) + 0.04 * sin(t * 1.7 - along * 12 + position.x * 9) + 0.05 * sin(t * 0.23));
    position.x += along * (0.07 * sin(t * 0.8 - along * 5.5 + 1) + 0.05 * sin(t * 0.19));
    SetWorldPosition((World * vec4(position, 1)).xyz);
}
#endif
