// For what is drawn on a panel: each point knows where on it it lies, in the panel's own measure.
#include "Common"

#ifdef VERTEX
void TransformVertex()
{
    SetWorldPosition((World * vec4(position, 1)).xyz);
    surface.uv = vec4(position.xy, 0, 0);
}
#endif
