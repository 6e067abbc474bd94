// What is long or wide, under the rows.
#include "Storage/Rows"

#ifdef FRAGMENT
void main() { picture = vec4(Faded(Under(seen.colour.rgb, Rows(seen.place, Normal()))) + Grain(), 1); }
#endif
