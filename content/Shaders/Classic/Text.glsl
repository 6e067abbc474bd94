// Pixel fonts on the screen. One pixel of the font is one pixel of the screen, wherever the text is.
#pragma blend alpha
#pragma depth off
#include "Common"
uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1);
uniform vec4 _Offset = vec4(0);      // in pixels
uniform vec4 _Clip = vec4(0);        // what is cut off below, above, on the left and on the right, as fractions of the screen
uniform float _Fade = 0;
uniform vec4 _ScreenView = vec4(1280, 720, 0.00078125, 0.00138889);

// Shaders that define LOOKS, such as those in Classic/Letters, displace each glyph by GlyphOffset, pass its position on in PassGlyphPosition, and call DrawGlyph themselves.
#ifdef VERTEX
vec2 GlyphOffset();
void PassGlyphPosition(vec2 pixels);
#ifndef LOOKS
vec2 GlyphOffset() { return vec2(0); }
void PassGlyphPosition(vec2 pixels) { }
#endif

void TransformVertex()
{
    // A text between two pixels is aligned as a whole, so that the gaps between its glyphs stay equal.
    vec2 pixels = floor(World[3].xy * _ScreenView.xy + position.xy * 10 + _Offset.xy + 0.25) + floor(GlyphOffset() + 0.5);
    SetWorldPosition(vec3(pixels * _ScreenView.zw, World[3].z));
    PassGlyphPosition(position.xy * 10);
}
#endif

#ifdef FRAGMENT
void DrawGlyph(float covered)
{
    vec2 point = surface.position.xy;
    if (point.y < _Clip.x || 1 - point.y < _Clip.y || point.x < _Clip.z || 1 - point.x < _Clip.w) discard;
    fragColour = surface.colour * _Color;
    fragColour.a *= (1 - _Fade) * covered;
    if (fragColour.a < 0.01) discard;
}

float GlyphCoverage(vec2 uv) { return texture(_MainTex, uv).r; }

#ifndef LOOKS
void main() { DrawGlyph(GlyphCoverage(surface.uv.xy)); }
#endif
#endif
