// Shadow that an object between a light and the sheet throws on the sheet. The closer the object is to the light, the larger is its shadow.
#define SHADE
#include "Yard/Sheet"
uniform vec4 _Lamp = vec4(0);             // position of the light
uniform vec4 _Cloth = vec4(-1, 0, 1, 2);  // edges of the sheet: left, bottom, right, top
uniform float _Depth = 3;                 // z position of the sheet
uniform float _Back = 0;                  // 1: only visible while the light comes from behind

#ifdef VERTEX
void TransformVertex()
{
    vec3 worldPosition = (World * vec4(position, 1)).xyz;
    float scale = (_Depth - _Lamp.z) / (worldPosition.z - _Lamp.z);
    // Objects behind the lamp throw no shadow on the sheet.
    worldPosition = scale > 0 ? _Lamp.xyz + (worldPosition - _Lamp.xyz) * min(scale, 40) : vec3(0, -9, 0);
    worldPosition.z = _Depth - 0.01;
    SetWorldPosition(worldPosition);
}
#endif
#ifdef FRAGMENT
void main()
{
    if (any(lessThan(surface.position.xy, _Cloth.xy)) || any(greaterThan(surface.position.xy, _Cloth.zw))) discard;
    float dark = abs(_Back - _Interval);
    if (_Back > 0 && _Interval < 0.01) discard;
    vec3 shade = mix(_Dusk.rgb * 0.3, _Behind.rgb * 0.35, _Back);
    fragColour = vec4(mix(shade, ClothColour(surface.position.xy, 1), dark) + Dither(), 1);
}
#endif
