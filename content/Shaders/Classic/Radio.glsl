// Flat parts of the radio. They are aligned to whole pixels, and can be enlarged by some pixels.
#pragma blend alpha
#pragma depth off
#pragma edges hard
#include "Common"
uniform vec4 _Color = vec4(1);
uniform vec4 _Grow = vec4(0);        // on the left, below, on the right and above, in pixels
uniform float _RadioAlpha = 1;
uniform vec4 _ScreenView = vec4(1280, 720, 0.00078125, 0.00138889);

#ifdef VERTEX
void TransformVertex()
{
    vec2 pixels = floor((World * vec4(position, 1)).xy * _ScreenView.xy + 0.5);
    pixels += vec2(position.x < 0 ? -_Grow.x : _Grow.z, position.y < 0 ? -_Grow.y : _Grow.w);
    SetWorldPosition(vec3(pixels * _ScreenView.zw, World[3].z));
}
#endif

#ifdef FRAGMENT
void main()
{
    fragColour = surface.colour * _Color;
    fragColour.a *= _RadioAlpha;
}
#endif
