// A frame around a rectangle. The corners of its texture keep their size, and the edges between them are stretched.
#pragma blend alpha
#pragma depth off
#include "Common"
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1);
uniform vec4 _Extent = vec4(0);      // distance from the centre to the start of the corners, in pixels
uniform vec4 _Dimensions = vec4(1);  // half the size of the texture, in pixels
uniform vec4 _ScreenView = vec4(1280, 720, 0.00078125, 0.00138889);

#ifdef VERTEX
void TransformVertex()
{
    vec2 pixels = position.xy * (floor(_Extent.xy) + _Dimensions.xy);
    SetWorldPosition(vec3(World[3].xy + pixels * _ScreenView.zw, World[3].z));
    surface.uv.xy = pixels;
}
#endif

#ifdef FRAGMENT
void main()
{
    vec2 pixel = floor(surface.uv.xy) + 0.5;
    vec2 corner = max(abs(pixel) - floor(_Extent.xy), 0) / _Dimensions.xy;
    fragColour = texture(_MainTex, 0.5 + sign(pixel) * corner * 0.5) * _Color;
    if (fragColour.a < 0.01) discard;
}
#endif
