// Letters of a pixel font on the Classic screen: one of theirs is one of the picture's, wherever the text stands.
#pragma blend alpha
#pragma depth off
#include "Stage"
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1);
uniform vec4 _Offset = vec4(0);      // in pixels
uniform vec4 _Clip = vec4(0);        // what is cut off below, above, left and right, in shares of the picture
uniform float _Fade = 0;
uniform vec4 _ScreenView = vec4(1280, 720, 0.00078125, 0.00138889);

// A look of its own, such as those in Classic/Letters, says by how many pixels a letter strays, and how its points are filled.
#ifdef VERTEX
vec2 Stray();
void Hand(vec2 pixels);
#ifndef LOOKS
vec2 Stray() { return vec2(0); }
void Hand(vec2 pixels) { }
#endif

void Place()
{
    // What stands between two pixels goes to one of them, with all its corners.
    vec2 pixels = floor(World[3].xy * _ScreenView.xy + position.xy * 10 + _Offset.xy + 0.25) + floor(Stray() + 0.5);
    Show(vec3(pixels * _ScreenView.zw, World[3].z));
    Hand(position.xy * 10);
}
#endif

#ifdef FRAGMENT
void Ink(float covered)
{
    vec2 at = seen.place.xy;
    if (at.y < _Clip.x || 1 - at.y < _Clip.y || at.x < _Clip.z || 1 - at.x < _Clip.w) discard;
    picture = seen.colour * _Color;
    picture.a *= (1 - _Fade) * covered;
    if (picture.a < 0.01) discard;
}

float Letter(vec2 at) { return texture(_MainTex, at).r; }

#ifndef LOOKS
void main() { Ink(Letter(seen.uv.xy)); }
#endif
#endif
