// Thin lines, faint in the dark of the distillery, and at full strength in the leading light and around the player. On the surface they are always at full strength.
#pragma blend alpha
#include "Line"
uniform vec4 _DistilleryLit = vec4(0);       // centre and radius
uniform vec4 _DistilleryAround = vec4(0);
const float Rest = 0.3, Surface = 20;

#ifdef VERTEX
float Within(vec4 lit, vec3 place) { return lit.w <= 0 ? 0.0 : 1 - smoothstep(0.7, 1.3, length(place.xz - lit.xz) / lit.w); }

void TransformVertex()
{
    vec3 place = (World * vec4(position, 1)).xyz;
    SetWorldPosition(place);
    surface.colour.a *= place.y > Surface ? 1.0 : mix(Rest, 1.0, max(Within(_DistilleryLit, place), Within(_DistilleryAround, place)));
}
#endif
