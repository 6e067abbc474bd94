// The soft shadow behind windows and tabs, which keeps text readable on any background.
#pragma blend alpha
#pragma depth off
#include "Common"
uniform vec4 _Dark = vec4(0.0157, 0.0196, 0.0392, 0.5);
uniform vec4 _Color = vec4(1);
uniform float _Alpha = 1;
uniform float _NoGlow = 0;
uniform vec4 _Scale = vec4(0);       // size in pixels, without the spread; 0 uses the node's scale
uniform vec4 _Dimensions = vec4(0);  // w: distance from the node up to the window's centre, in pixels
uniform float _Spread = 0.16;        // how far the shadow reaches, relative to the height of the screen
uniform vec4 _ScreenView = vec4(1280, 720, 0.00078125, 0.00138889);

vec2 Extent() { return _Scale.x > 0 ? _Scale.xy / 2 : vec2(length(World[0].xyz), length(World[1].xyz)) * _ScreenView.xy; }
float Spread() { return _ScreenView.y * _Spread; }

#ifdef VERTEX
void TransformVertex()
{
    vec2 pixels = position.xy * (Extent() + Spread()) + vec2(0, _Dimensions.w);
    SetWorldPosition(vec3(World[3].xy + pixels * _ScreenView.zw, World[3].z));
    surface.uv.xy = pixels - vec2(0, _Dimensions.w);
}
#endif

#ifdef FRAGMENT
void main()
{
    float spread = Spread();
    vec2 outside = max(abs(surface.uv.xy) - Extent() + spread * 0.5, 0);
    float near = clamp(1 - length(outside) / (spread * 1.5), 0, 1);
    fragColour = _Dark * _Color;
    fragColour.a *= _Alpha * (1 - _NoGlow) * near * near + Dither();
    if (fragColour.a <= 0) discard;
}
#endif
