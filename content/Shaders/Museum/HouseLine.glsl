// Edges of houses: clear on this side of the hall, and faint on the other.
#pragma blend alpha
#include "Common"
#include "Museum/Night"
uniform vec4 _Color = vec4(1);
uniform float _Alpha = 1;

#ifdef VERTEX
void TransformVertex()
{
    vec3 worldPosition = (World * vec4(position, 1)).xyz;
    width = mix(1.15, 0.6, FarSideAmount(worldPosition));
    SetWorldPosition(worldPosition);
}
#endif
#ifdef FRAGMENT
void main()
{
    fragColour = _Color * surface.colour;
    fragColour.a *= _Alpha * mix(1, 0.16, FarSideAmount(surface.position)) * Coverage();
}
#endif
