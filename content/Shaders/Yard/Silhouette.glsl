// What stands between a light and the sheet, as one sees it there: the nearer to the light, the larger.
#define SHADE
#include "Yard/Sheet"
uniform vec4 _Lamp = vec4(0);
uniform vec4 _Cloth = vec4(-1, 0, 1, 2);     // its edges: left, below, right, above
uniform float _Depth = 3;                    // how far away it hangs
uniform float _Back = 0;                     // 1 is only seen while the light comes from behind

#ifdef VERTEX
void TransformVertex()
{
    vec3 place = (World * vec4(position, 1)).xyz;
    float larger = (_Depth - _Lamp.z) / (place.z - _Lamp.z);
    // Who is behind the lamp throws no shadow there.
    place = larger > 0 ? _Lamp.xyz + (place - _Lamp.xyz) * min(larger, 40) : vec3(0, -9, 0);
    place.z = _Depth - 0.01;
    SetWorldPosition(place);
}
#endif
#ifdef FRAGMENT
void main()
{
    if (any(lessThan(surface.position.xy, _Cloth.xy)) || any(greaterThan(surface.position.xy, _Cloth.zw))) discard;
    float dark = abs(_Back - _Interval);
    if (_Back > 0 && _Interval < 0.01) discard;
    vec3 shade = mix(_Dusk.rgb * 0.3, _Behind.rgb * 0.35, _Back);
    fragColour = vec4(mix(shade, Cloth(surface.position.xy, 1), dark) + Dither(), 1);
}
#endif
