// Handwriting: the baseline rises and falls, and the strokes vary in strength.
#include "Classic/Letters/Look"

#ifdef VERTEX
vec2 GlyphOffset() { return vec2(0, sin(TextPosition().x / Size() * 0.5 + TextPosition().y) * 0.04 + (Own(TextPosition()) - 0.5) * 0.07) * Size(); }
#endif

#ifdef FRAGMENT
void main() { DrawGlyph(GlyphCoverage(surface.uv.xy) * (0.72 + 0.28 * Own(surface.uv2.zw))); }
#endif
