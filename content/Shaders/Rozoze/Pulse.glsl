// Rings that run out over the ground and fade.
#pragma blend add
#include "Stage"
uniform vec4 _Color = vec4(1);
uniform vec2 _Offset2 = vec2(0);

#ifdef FRAGMENT
void main()
{
    float out_ = length(seen.uv.xy * 2 - 1);
    float ring = fract(out_ * 2 + _Offset2.y);
    picture = vec4(_Color.rgb * seen.colour.rgb, _Color.a * seen.colour.a * smoothstep(0.86, 0.95, ring) * smoothstep(1.0, 0.95, ring) * max(1 - out_, 0));
}
#endif
