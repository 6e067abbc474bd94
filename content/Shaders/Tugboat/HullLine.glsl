// The boat's edges; they go where its faces go.
#pragma blend alpha
#include "Stage"
#include "Tugboat/Peel"

#ifdef FRAGMENT
void main()
{
    if (_TugboatPeel > 0 && BeforeTheCut(seen.place) && Opened(seen.place) > 0) discard;
    picture = seen.colour;
    picture.a *= Covered() * (1 - Distance());
}
#endif
