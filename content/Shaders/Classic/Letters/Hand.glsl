// Handwriting: the baseline rises and falls, and the glyphs vary in strength.
#include "Classic/Letters/Look"

#ifdef VERTEX
vec2 GlyphOffset() { return vec2(0, sin(TextPosition().x / LineHeight() * 0.5 + TextPosition().y) * 0.04 + (SeededRandom(TextPosition()) - 0.5) * 0.07) * LineHeight(); }
#endif

#ifdef FRAGMENT
void main() { DrawGlyph(GlyphCoverage(surface.uv.xy) * (0.72 + 0.28 * SeededRandom(surface.uv2.zw))); }
#endif
