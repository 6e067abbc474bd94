// What lies on the dark table. It stands on whole pixels, and a page that turns ends where the next one begins.
#pragma blend alpha
#pragma depth off
#pragma edges hard
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Alpha = 1;
uniform float _ZiruvodoAlpha = 1;
uniform float _ZiruvodoPixel = 1;    // the finest part of a letter, in pixels
uniform float _Flip = 0;             // 0 lies open; 1 and -1 are turned to that side
uniform vec4 _Spine = vec4(0.5, 1, 0, 0);
uniform vec4 _ScreenView = vec4(1280, 720, 0.00078125, 0.00138889);

vec2 Snapped(vec2 place) { return floor(place * _ScreenView.xy + 0.5) * _ScreenView.zw; }

#ifdef FRAGMENT
// Beyond 0 lies the other page: so many fine pixels from the edge that moves over it.
float Beyond(float x)
{
    if (_Flip == 0) return -1000.0;
    float side = sign(_Flip);
    float edge = floor((_Spine.x + _Spine.y * side * (2 * abs(_Flip) - 1)) * _ScreenView.x + 0.5);
    return (edge - x * _ScreenView.x) * side / _ZiruvodoPixel;
}
#endif
