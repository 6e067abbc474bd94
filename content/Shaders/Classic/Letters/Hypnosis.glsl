// Text under hypnosis: the glyphs move, and parts of them fade. Both increase with the intensity.
#include "Classic/Letters/Look"
uniform float _HypnosisTextIntensity = 0;  // 0 to 2
uniform float _HypnosisTextTime = 0;       // phase of the movement, 0 to 2 pi

#ifdef VERTEX
vec2 GlyphOffset()
{
    float phaseX = SeededRandom(TextPosition()) * 6.2832, phaseY = SeededRandom(TextPosition() + 13) * 6.2832;
    vec2 movement = vec2(sin(_HypnosisTextTime + phaseX), cos(2 * _HypnosisTextTime + phaseY) + sin(phaseY) * _HypnosisTextIntensity);
    return movement * _HypnosisTextIntensity * LineHeight() * vec2(0.12, 0.2);
}
#endif

#ifdef FRAGMENT
void main()
{
    float visibleFraction = clamp(1.25 - _HypnosisTextIntensity * (0.3 + 0.7 * SeededRandom(surface.uv2.zw)), 0, 1);
    DrawGlyph(GlyphCoverage(surface.uv.xy) * (SeededRandom(GrainPosition() + 3) < visibleFraction ? 1 : 0.15));
}
#endif
