// Edges of two weights: clear where one can walk to, a hint where a house is only there.
#pragma blend alpha
#include "Stage"
#include "Museum/Night"
uniform vec4 _Color = vec4(1);
uniform float _Alpha = 1;

#ifdef VERTEX
void Place()
{
    vec3 place = (World * vec4(position, 1)).xyz;
    width = mix(1.15, 0.6, Across(place));
    Show(place);
}
#endif
#ifdef FRAGMENT
void main()
{
    picture = _Color * seen.colour;
    picture.a *= _Alpha * mix(1, 0.16, Across(seen.place)) * Covered();
}
#endif
