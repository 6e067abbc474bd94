// The wire above the rails. The trolley arm lifts it, and makes it brighter where they touch.
#pragma blend alpha
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Alpha = 0.5;
uniform float _Lift = 0.16;    // metres
uniform vec4 _ArmContact = vec4(0, -100, 0, 1);

#ifdef VERTEX
void TransformVertex()
{
    vec3 worldPosition = (World * vec4(position, 1)).xyz;
    float near = max(1 - distance(worldPosition.xz, _ArmContact.xz) / 5, 0);
    worldPosition.y += _Lift * near * near;
    SetWorldPosition(worldPosition);
}
#endif
#ifdef FRAGMENT
void main()
{
    float near = max(1 - distance(surface.position, _ArmContact.xyz) / 3, 0);
    fragColour = _Color * surface.colour;
    fragColour.a *= (_Alpha + near * near) * Coverage() * (1 - FogAmount());
}
#endif
