// Letters of a pixel font on the Classic screen: one of theirs is one of the picture's, wherever the text stands.
#pragma blend alpha
#pragma depth off
#include "Common"
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1);
uniform vec4 _Offset = vec4(0);      // in pixels
uniform vec4 _Clip = vec4(0);        // what is cut off below, above, left and right, in shares of the picture
uniform float _Fade = 0;
uniform vec4 _ScreenView = vec4(1280, 720, 0.00078125, 0.00138889);

// A look of its own, such as those in Classic/Letters, says by how many pixels a letter strays, and how its points are filled.
#ifdef VERTEX
vec2 GlyphOffset();
void Hand(vec2 pixels);
#ifndef LOOKS
vec2 GlyphOffset() { return vec2(0); }
void Hand(vec2 pixels) { }
#endif

void TransformVertex()
{
    // What stands between two pixels goes to one of them, with all its corners.
    vec2 pixels = floor(World[3].xy * _ScreenView.xy + position.xy * 10 + _Offset.xy + 0.25) + floor(GlyphOffset() + 0.5);
    SetWorldPosition(vec3(pixels * _ScreenView.zw, World[3].z));
    Hand(position.xy * 10);
}
#endif

#ifdef FRAGMENT
void DrawGlyph(float covered)
{
    vec2 at = surface.position.xy;
    if (at.y < _Clip.x || 1 - at.y < _Clip.y || at.x < _Clip.z || 1 - at.x < _Clip.w) discard;
    fragColour = surface.colour * _Color;
    fragColour.a *= (1 - _Fade) * covered;
    if (fragColour.a < 0.01) discard;
}

float GlyphCoverage(vec2 at) { return texture(_MainTex, at).r; }

#ifndef LOOKS
void main() { DrawGlyph(GlyphCoverage(surface.uv.xy)); }
#endif
#endif
