// Shared by the text effects: positions that stay with the text when it scrolls, and random values that stay with their position.
#define LOOKS
#include "Classic/Text"
uniform float _Scroll = 0;
uniform float _Seed = 0;             // random for each text, so that they are not all worn in the same way

float SeededRandom(vec2 p) { return Random(floor(p + 0.5) + floor(_Seed * 97)); }

#ifdef VERTEX
// Position of the glyph in its text, in pixels.
vec2 TextPosition() { return uv2.xy + vec2(0, _Offset.y - _Scroll); }
float LineHeight() { return uv2.z; }

void PassGlyphPosition(vec2 pixels)
{
    surface.uv2 = vec4(pixels + vec2(0, _Offset.y - _Scroll), TextPosition());
    surface.normal = vec3(LineHeight());
}
#endif

#ifdef FRAGMENT
// Size of a grain in pixels: large glyphs are worn in larger grains.
float GrainSize() { return max(floor(surface.normal.x / 20), 1); }

// Coverage of the glyph at a distance in grains. Left and right of the glyph the font texture shows other glyphs, so the result there is 0.
float GlyphCoverage(vec2 uv, vec2 offset)
{
    vec2 shifted = uv + offset * GrainSize() / textureSize(_MainTex, 0);
    return shifted.x < surface.uv.z || shifted.x > surface.uv.w ? 0 : texture(_MainTex, shifted).r;
}

// The grain that this pixel belongs to.
vec2 GrainPosition() { return floor(surface.uv2.xy / GrainSize()); }
#endif
