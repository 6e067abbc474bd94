// Things that also have a lamp of their own.
#include "Storage/Rows"

#ifdef FRAGMENT
void main()
{
    vec3 own = seen.colour.rgb, normal = Normal();
    picture = vec4(Faded(own * Light(normal) * Burns(max(seen.place.z, First)) + Under(own, Rows(seen.place, normal))) + Grain(), 1);
}
#endif
