// Eyelids: warm darkness, and a light that swings behind them.
#pragma blend alpha
#include "Common"
uniform float _Open = 0;  // 0 to 1

#ifdef FRAGMENT
void main()
{
    vec2 p = gl_FragCoord.xy / Resolution.xy * 2 - 1;
    float gap = _Open * (1.1 - 0.75 * p.x * p.x);
    float closed = smoothstep(gap - 0.16 - 0.2 * _Open, gap + 0.02, abs(p.y) + 0.0001);
    if (_Open == 0) closed = 1;
    vec2 lamp = p - vec2(0.42 * sin(Time.x * 0.9), 0.1 + 0.05 * cos(Time.x * 1.8));
    float glow = exp(-3.2 * dot(lamp, lamp)) * (0.8 + 0.2 * sin(Time.x * 3.1));
    vec3 lids = vec3(0.035, 0.01, 0.012) + vec3(0.3, 0.09, 0.035) * glow * 0.75;
    fragColour = vec4(lids + Dither(), closed);
}
#endif
