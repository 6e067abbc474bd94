// A frame around a rectangle of the picture: the corners of its texture stand at the corners, and what is between them is stretched.
#pragma blend alpha
#pragma depth off
#include "Common"
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1);
uniform vec4 _Extent = vec4(0);      // in pixels, from the middle to where the corners begin
uniform vec4 _Dimensions = vec4(1);  // half the texture's size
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
    vec2 at = floor(surface.uv.xy) + 0.5;
    vec2 corner = max(abs(at) - floor(_Extent.xy), 0) / _Dimensions.xy;
    fragColour = texture(_MainTex, 0.5 + sign(at) * corner * 0.5) * _Color;
    if (fragColour.a < 0.01) discard;
}
#endif
