// The catch of the day, in its own colour, and a little by its own light.
#include "Stage"
uniform vec4 _RestaurantCatchColor = vec4(1);
uniform float _Emit = 0.5;

#ifdef FRAGMENT
void main()
{
    vec3 own = _RestaurantCatchColor.rgb * seen.colour.rgb;
    picture = vec4(max(Lit(own, Normal()), own * _Emit) + Grain(), 1);
}
#endif
