// Thin lines, faint in the dark of the distillery, and at full strength in the leading light and around the player character. On the surface they are always at full strength.
#pragma blend alpha
#include "Line"
uniform vec4 _DistilleryLit = vec4(0);     // circle around the leading light in which lines are brighter: centre and radius, in metres
uniform vec4 _DistilleryAround = vec4(0);  // the same for the circle around the player character
const float DarkAlpha = 0.3, Surface = 20;

#ifdef VERTEX
float InsideCircle(vec4 circle, vec3 worldPosition) { return circle.w <= 0 ? 0.0 : 1 - smoothstep(0.7, 1.3, length(worldPosition.xz - circle.xz) / circle.w); }

void TransformVertex()
{
    vec3 worldPosition = (World * vec4(position, 1)).xyz;
    SetWorldPosition(worldPosition);
    surface.colour.a *= worldPosition.y > Surface ? 1.0 : mix(DarkAlpha, 1.0, max(InsideCircle(_DistilleryLit, worldPosition), InsideCircle(_DistilleryAround, worldPosition)));
}
#endif
