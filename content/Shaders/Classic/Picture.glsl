// A small image on the Classic screen. One of its pixels is one pixel of the screen, unless it is stretched.
#pragma blend alpha
#pragma depth off
#include "Common"
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1);
uniform vec4 _Dimensions = vec4(0);  // size, and offset of the lower left corner, in pixels
uniform vec4 _ScreenView = vec4(1280, 720, 0.00078125, 0.00138889);

#ifdef VERTEX
void TransformVertex()
{
    vec2 pixels = floor(World[3].xy * _ScreenView.xy + 0.5) + _Dimensions.zw + step(0.001, position.xy) * _Dimensions.xy;
    SetWorldPosition(vec3(pixels * _ScreenView.zw, World[3].z));
}
#endif

#ifdef FRAGMENT
void main()
{
    fragColour = texture(_MainTex, surface.uv.xy) * _Color;
    if (fragColour.a < 0.01) discard;
}
#endif
