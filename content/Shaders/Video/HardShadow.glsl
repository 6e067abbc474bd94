// Projects a mesh onto the ground, away from the light.
#pragma blend alpha
#include "Common"
uniform vec4 _Color = vec4(0.0, 0.0, 0.03, 0.55);
// direction of the light
uniform vec4 _ShadowWay = vec4(0, -1, 0, 0);
// height of the ground
uniform float _ShadowLevel = 0;

#ifdef VERTEX
void TransformVertex()
{
    vec3 worldPosition = (World * vec4(position, 1)).xyz;
    worldPosition += _ShadowWay.xyz * max(worldPosition.y - _ShadowLevel, 0) / max(-_ShadowWay.y, 0.05);
    worldPosition.y = _ShadowLevel + 0.012;
    SetWorldPosition(worldPosition);
}
#endif
#ifdef FRAGMENT
void main()
{
    // Draw back faces only. With both, the shadow would be twice as dark.
    if (gl_FrontFacing) discard;
    fragColour = _Color;
}
#endif
