// Small things under the rows: there are thousands, so their corners know how much light there is.
#include "Storage/Rows"

#ifdef VERTEX
void Place()
{
    vec3 place = (World * vec4(position, 1)).xyz;
    Show(place);
#ifdef FACES
    seen.colour.rgb = Under(seen.colour.rgb, Rows(place, seen.normal));
#endif
}
#endif

#ifdef FRAGMENT
void main() { picture = vec4(Faded(seen.colour.rgb) + Grain(), 1); }
#endif
