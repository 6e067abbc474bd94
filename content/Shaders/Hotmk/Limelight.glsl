// A cone of light that falls on somebody from far above: widest and brightest where he stands.
#pragma blend add
#define MOVES
#include "Stage"
uniform float _Albedo = 0;
uniform vec2 _Size = vec2(1.5, 17);      // half its width at the foot, and how high one sees it

#ifdef VERTEX
void Place()
{
    Show((World * vec4(position, 1)).xyz);
    seen.uv = vec4(position.xy / _Size, 0, 0);
}
#endif

#ifdef FRAGMENT
void main()
{
    float up = seen.uv.y, across = clamp(1 - abs(seen.uv.x) / (1 - 0.6 * up), 0, 1);
    picture = vec4(seen.colour.rgb, _Albedo * seen.colour.a * smoothstep(0, 0.5, across) * (1 - up) * (1 - up));
}
#endif
