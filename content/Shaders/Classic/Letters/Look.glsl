// What the looks of typed letters share: places that stay with the text when it scrolls, and chance that stays with the place.
#define LOOKS
#include "Classic/Text"
uniform float _Scroll = 0;
uniform float _Seed = 0;             // no two texts wear alike

float Own(vec2 p) { return Random(floor(p + 0.5) + floor(_Seed * 97)); }

#ifdef VERTEX
// The letter's place in its text, in pixels.
vec2 TextPosition() { return uv2.xy + vec2(0, _Offset.y - _Scroll); }
float Size() { return uv2.z; }       // the height of its line

void Hand(vec2 pixels)
{
    surface.uv2 = vec4(pixels + vec2(0, _Offset.y - _Scroll), TextPosition());
    surface.normal = vec3(Size());
}
#endif

#ifdef FRAGMENT
// Large letters are worn in larger grains.
float Coarse() { return max(floor(surface.normal.x / 20), 1); }

// A grain of the letter that is so many away; what lies beyond its edge is another one's.
float GlyphCoverage(vec2 at, vec2 away)
{
    vec2 there = at + away * Coarse() / textureSize(_MainTex, 0);
    return there.x < surface.uv.z || there.x > surface.uv.w ? 0 : texture(_MainTex, there).r;
}

// The grain of the text that is being drawn.
vec2 Here() { return floor(surface.uv2.xy / Coarse()); }
#endif
