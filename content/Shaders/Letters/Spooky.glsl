// Wavering text with a cold glow.
#include "Letters/Look"

#ifdef FRAGMENT
void main()
{
    vec2 textPosition = TextPosition();
    vec2 drift = vec2(Noise(vec2(textPosition.y * 5, Time.x * 0.9)), Noise(vec2(textPosition.x * 5, Time.x * 0.7 + 9))) - 0.5;
    vec2 uv = surface.uv.xy + drift * 6 / vec2(textureSize(_MainTex, 0));
    float glyph = GlyphCoverage(uv, 0), light = smoothstep(0, 1, GlyphCoverage(uv, 4.5)) * (0.25 + 0.2 * Noise(vec2(textPosition.x, Time.x * 1.7)));
    DrawGlyph(max(glyph, light), 1);
    fragColour.rgb = mix(vec3(0.45, 0.95, 0.85), fragColour.rgb, glyph);
}
#endif
