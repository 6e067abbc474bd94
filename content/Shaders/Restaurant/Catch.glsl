// The catch of the day, in its own colour and slightly luminous.
#include "Common"
uniform vec4 _RestaurantCatchColor = vec4(1);
uniform float _Emit = 0.5;

#ifdef FRAGMENT
void main()
{
    vec3 baseColour = _RestaurantCatchColor.rgb * surface.colour.rgb;
    fragColour = vec4(max(Lit(baseColour, Normal()), baseColour * _Emit) + Dither(), 1);
}
#endif
