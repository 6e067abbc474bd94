// Glyphs that rise and fall in a slow wave.
#include "Classic/Letters/Look"

#ifdef VERTEX
vec2 GlyphOffset() { return vec2(0, sin(TextPosition().x / LineHeight() * 1.6 - Time.x * 2.2) * LineHeight() * 0.12); }
#endif

#ifdef FRAGMENT
void main() { DrawGlyph(GlyphCoverage(surface.uv.xy)); }
#endif
