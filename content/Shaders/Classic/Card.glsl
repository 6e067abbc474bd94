// A part of a dark plate that lies over another one. The one that waits is lit from where they meet. Corners stand on whole pixels.
#pragma blend alpha
#pragma depth off
#include "Common"
uniform vec4 _Plate = vec4(0.0275, 0.0314, 0.0549, 0.9);
uniform vec4 _Light = vec4(0.075, 0.105, 0.17, 0.8);
uniform float _Albedo = 0;   // how much of the light it gets
uniform float _Alpha = 1;
uniform float _Reach = 0;    // how far the light goes, in shares of the part; 0 lights all of it
uniform vec4 _ScreenView = vec4(1280, 720, 0.00078125, 0.00138889);

#ifdef VERTEX
void TransformVertex()
{
    vec3 place = (World * vec4(position, 1)).xyz;
    SetWorldPosition(vec3(round(place.xy * _ScreenView.xy) * _ScreenView.zw, place.z));
    surface.uv.x = _Reach > 0 ? abs(position.x) / _Reach : 0;
}
#endif

#ifdef FRAGMENT
void main()
{
    fragColour = mix(_Plate, _Light, _Albedo * clamp(1 - surface.uv.x, 0, 1));
    fragColour.a *= _Alpha;
    fragColour.rgb += Dither();
}
#endif
