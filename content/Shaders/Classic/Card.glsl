// A part of the two adjoining cards of the conversations in the grove. The card without the focus is lit, starting from the edge where the cards meet. Corners are aligned to whole pixels.
#pragma blend alpha
#pragma depth off
#include "Common"
uniform vec4 _Plate = vec4(0.0275, 0.0314, 0.0549, 0.9);
uniform vec4 _Light = vec4(0.075, 0.105, 0.17, 0.8);
uniform float _Albedo = 0;  // amount of light, 0 to 1
uniform float _Alpha = 1;
uniform float _Reach = 0;   // how far the light reaches, in local units; 0 lights the whole part
uniform vec4 _ScreenView = vec4(1280, 720, 0.00078125, 0.00138889);

#ifdef VERTEX
void TransformVertex()
{
    vec3 worldPosition = (World * vec4(position, 1)).xyz;
    SetWorldPosition(vec3(round(worldPosition.xy * _ScreenView.xy) * _ScreenView.zw, worldPosition.z));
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
