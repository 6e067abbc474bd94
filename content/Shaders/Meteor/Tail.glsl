// The tail of a meteor: up to the meteor while it falls, and afterwards all of it, while the wind blows it apart.
#pragma blend add
#include "Common"
uniform float _Meteor = 1;     // fraction of the fall that is left; below 0 the time since the impact, in units of ten seconds
uniform float _Low = -39.5;    // ends of the tail along its direction: behind the hill, and up in the sky
uniform float _High = 285.5;

#ifdef VERTEX
void TransformVertex()
{
    vec3 worldPosition = (World * vec4(position, 1)).xyz;
    float along = (dot(worldPosition.xy, vec2(0.67, 0.74)) - _Low) / (_High - _Low), age = max(-_Meteor, 0);
    worldPosition.x += age * (9 * sin(along * 9) + 5 * sin(along * 23 + 1));
    SetWorldPosition(worldPosition);
    surface.uv2.x = along;
}
#endif

#ifdef FRAGMENT
void main()
{
    float behind = surface.uv2.x - max(_Meteor, 0);
    float strength = behind < 0 && _Meteor > 0 ? 0 : surface.colour.a * exp(-2.2 * behind) * max(1 + _Meteor * 0.6, 0);
    fragColour = vec4(surface.colour.rgb, min(strength, 1));
}
#endif
