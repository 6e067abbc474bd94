// Projects a mesh onto the ground, away from the light.
#pragma blend alpha
#include "Common"
uniform vec4 _Color = vec4(0.0, 0.0, 0.03, 0.55);
uniform vec4 _ShadowDirection = vec4(0, -1, 0, 0);  // direction of the light
uniform float _ShadowLevel = 0;                     // height of the ground

#ifdef VERTEX
void TransformVertex()
{
    vec3 worldPosition = (World * vec4(position, 1)).xyz;
    worldPosition += _ShadowDirection.xyz * max(worldPosition.y - _ShadowLevel, 0) / max(-_ShadowDirection.y, 0.05);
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
