// For drawings on a panel: provides the position on it, in the panel's own units.
#include "Common"

#ifdef VERTEX
void TransformVertex()
{
    SetWorldPosition((World * vec4(position, 1)).xyz);
    surface.uv = vec4(position.xy, 0, 0);
}
#endif
