// Where the hull has been cut: a clean edge, as of a doll's house.
#include "Stage"
#include "Tugboat/Peel"

#ifdef FRAGMENT
void main()
{
    if (Opened(seen.place) < 0) discard;
    picture = vec4(seen.colour.rgb + Grain(), 1);
}
#endif
