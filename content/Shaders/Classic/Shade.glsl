// A soft shadow, which is darkest at the origin of the mesh. Menus have one around them, which consists of sides and corners; the cards of the grove have one behind them.
#pragma blend alpha
#pragma depth off
#include "Common"
uniform vec4 _Dark = vec4(0.0157, 0.0196, 0.0392, 0.55);
uniform vec4 _Across = vec4(1, 0, 1, 0);  // axes along which the shadow fades. 1 if half a unit is its whole width, higher if it is narrower
uniform float _Albedo = 1;

#ifdef VERTEX
void TransformVertex()
{
    SetWorldPosition((World * vec4(position, 1)).xyz);
    surface.uv = vec4(position * _Across.xyz * 2, 0);
}
#endif

#ifdef FRAGMENT
void main()
{
    float near = 1 - clamp(length(surface.uv.xyz), 0, 1);
    fragColour = _Dark;
    fragColour.a *= _Albedo * near * near * (3 - 2 * near);
    // On a dark background, one step of brightness takes several steps of opacity.
    fragColour.a += Dither() * 8 * near;
    if (fragColour.a <= 0) discard;
}
#endif
