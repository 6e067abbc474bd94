// Shared by the documents and the table on which they lie. Positions are aligned to whole pixels, and a turning page is cut off where the next one begins.
#pragma blend alpha
#pragma depth off
#pragma edges hard
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Alpha = 1;
uniform float _ZiruvodoAlpha = 1;
uniform float _ZiruvodoPixel = 1;          // width of the finest lines in screen pixels, about one font pixel
uniform float _Flip = 0;                   // 0 lies open; 1 and -1 are turned to either side
uniform vec4 _Spine = vec4(0.5, 1, 0, 0);  // x of the spine and width of a page, as fractions of the screen's width
uniform vec4 _ScreenView = vec4(1280, 720, 0.00078125, 0.00138889);

vec2 SnapToPixel(vec2 screenPosition) { return floor(screenPosition * _ScreenView.xy + 0.5) * _ScreenView.zw; }

#ifdef FRAGMENT
// Distance from the moving edge of the page, in font pixels. Above 0 the other page is visible.
float DistanceFromPageEdge(float x)
{
    if (_Flip == 0) return -1000.0;
    float side = sign(_Flip);
    float edge = floor((_Spine.x + _Spine.y * side * (2 * abs(_Flip) - 1)) * _ScreenView.x + 0.5);
    return (edge - x * _ScreenView.x) * side / _ZiruvodoPixel;
}
#endif
