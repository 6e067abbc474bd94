// For what is drawn on a panel: each point knows where on it it lies, in the panel's own measure.
#include "Stage"

#ifdef VERTEX
void Place()
{
    Show((World * vec4(position, 1)).xyz);
    seen.uv = vec4(position.xy, 0, 0);
}
#endif
