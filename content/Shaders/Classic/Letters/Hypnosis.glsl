// The stronger the hypnosis, the more the letters move, and the more of them fades.
#include "Classic/Letters/Look"
uniform float _HypnosisTextIntensity = 0;
uniform float _HypnosisTextTime = 0;            // phase of the movement, 0 to 2 pi

#ifdef VERTEX
vec2 GlyphOffset()
{
    float a = Own(TextPosition()) * 6.2832, b = Own(TextPosition() + 13) * 6.2832;
    vec2 way = vec2(sin(_HypnosisTextTime + a), cos(2 * _HypnosisTextTime + b) + sin(b) * _HypnosisTextIntensity);
    return way * _HypnosisTextIntensity * Size() * vec2(0.12, 0.2);
}
#endif

#ifdef FRAGMENT
void main()
{
    float stays = clamp(1.25 - _HypnosisTextIntensity * (0.3 + 0.7 * Own(surface.uv2.zw)), 0, 1);
    DrawGlyph(GlyphCoverage(surface.uv.xy) * (Own(Here() + 3) < stays ? 1 : 0.15));
}
#endif
