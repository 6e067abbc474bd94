// Text of a worn teletype, which strikes each glyph at a slightly different position.
#include "Classic/Letters/Look"
uniform vec4 _Displace = vec4(1, 3, 0, 0);  // range of the displacement in pixels, half of it to each side
uniform float _Ink = 1;

#ifdef VERTEX
// The larger the range, the fewer glyphs are far off, so that the text remains readable.
vec2 GlyphOffset()
{
    vec2 direction = 2 * vec2(SeededRandom(TextPosition()), SeededRandom(TextPosition() + 31)) - 1;
    return direction * mix(vec2(1), direction * direction, min(_Displace.xy / 8, vec2(1))) * _Displace.xy / 2;
}
#endif

#ifdef FRAGMENT
void main() { DrawGlyph(GlyphCoverage(surface.uv.xy) * _Ink * (SeededRandom(surface.uv2.zw) > 0.7 ? 0.72 : 1) * (SeededRandom(GrainPosition()) > 0.93 ? 0.5 : 1)); }
#endif
