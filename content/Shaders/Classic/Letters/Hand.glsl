// Written by hand: the line rises and falls, and the pen is pressed or not.
#include "Classic/Letters/Look"

#ifdef VERTEX
vec2 Stray() { return vec2(0, sin(Spot().x / Size() * 0.5 + Spot().y) * 0.04 + (Own(Spot()) - 0.5) * 0.07) * Size(); }
#endif

#ifdef FRAGMENT
void main() { Ink(Letter(seen.uv.xy) * (0.72 + 0.28 * Own(seen.uv2.zw))); }
#endif
