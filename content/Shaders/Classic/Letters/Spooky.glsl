// Letters that cannot keep still, and what they leave behind.
#include "Classic/Letters/Look"

#ifdef VERTEX
vec2 Stray()
{
    float turn = Time.x * 1.3 + Own(Spot()) * 6.2832;
    return vec2(sin(turn), cos(turn * 0.7 + Spot().x)) * Size() * 0.045;
}
#endif

#ifdef FRAGMENT
void main()
{
    float letter = Letter(seen.uv.xy), trace = max(Letter(seen.uv.xy, vec2(-1, 1)), Letter(seen.uv.xy, vec2(1, 0)));
    Ink(max(letter, trace * (0.3 + 0.15 * sin(Time.x * 2 + seen.uv2.z))));
    picture.rgb = mix(vec3(0.35, 0.85, 0.75), picture.rgb, letter);
}
#endif
