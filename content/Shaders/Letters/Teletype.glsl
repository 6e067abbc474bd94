// Text from a typewriter ribbon: the weight varies within each glyph.
#include "Letters/Look"

#ifdef FRAGMENT
void main() { DrawGlyph(GlyphCoverage(surface.uv.xy, 0.4 + (Noise(TextPosition() * 14) - 0.5) * 1.4), 0.85 + 0.15 * Noise(TextPosition() * 40)); }
#endif
