// Letters of a pixel font on the Classic screen: one of theirs is one of the picture's, wherever the text stands.
#define MOVES
#pragma blend alpha
#pragma depth off
#include "Stage"
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1);
uniform vec4 _Offset = vec4(0);      // in pixels
uniform vec4 _Clip = vec4(0);        // what is cut off below, above, left and right, in shares of the picture
uniform float _Fade = 0;
uniform vec4 _ScreenView = vec4(1280, 720, 0.00078125, 0.00138889);

#ifdef VERTEX
void Place()
{
    // What stands between two pixels goes to one of them, with all its corners.
    vec2 pixels = floor(World[3].xy * _ScreenView.xy + position.xy * 10 + _Offset.xy + 0.25);
    Show(vec3(pixels * _ScreenView.zw, World[3].z));
}
#endif

#ifdef FRAGMENT
void main()
{
    vec2 at = seen.place.xy;
    if (at.y < _Clip.x || 1 - at.y < _Clip.y || at.x < _Clip.z || 1 - at.x < _Clip.w) discard;
    picture = seen.colour * _Color;
    picture.a *= (1 - _Fade) * texture(_MainTex, seen.uv.xy).r;
    if (picture.a < 0.01) discard;
}
#endif
