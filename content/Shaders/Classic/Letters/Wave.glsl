// Letters that rise and fall in a slow wave.
#include "Classic/Letters/Look"

#ifdef VERTEX
vec2 GlyphOffset() { return vec2(0, sin(TextPosition().x / Size() * 1.6 - Time.x * 2.2) * Size() * 0.12); }
#endif

#ifdef FRAGMENT
void main() { DrawGlyph(GlyphCoverage(surface.uv.xy)); }
#endif
