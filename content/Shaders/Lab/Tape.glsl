// A tape played back: greyish blue, with scan lines, and torn at cuts. Without a signal there is only noise.
#include "Video/Signal"

#ifdef FRAGMENT
const float Rows = 270;

void main()
{
    vec2 glass = (surface.position.xy - _Frame.xy) / _Frame.zw, at = glass;
    vec2 stray = RowOffset(floor(at.y * Rows) / Rows, 7.3);
    // The switching of the video heads distorts the lower edge.
    float over = smoothstep(0.022, 0.0, at.y);
    at.x += Shift(stray, 0.0004) + over * (0.05 + 0.04 * stray.x);

    // The picture tube smears brightness to the right.
    float grey = 0;
    for (int i = 0; i < 4; i++) grey += dot(texture(_MainTex, at - vec2(0.0011 * i, 0)).rgb, vec3(0.3, 0.55, 0.15)) * (0.46 - 0.14 * i);
    grey *= step(0, at.x) * step(at.x, 1);
    float roll = smoothstep(0.93, 1.0, sin(at.y * 5 - Time.x * 0.8)) * 0.035;
    float snow = Random(floor(vec2(glass.x * 360, glass.y * Rows)) + floor(Time.x * 24) * 7.0);
    float lost = 1 - smoothstep(-0.5, -0.46, _VideoValueBias);
    grey = mix(grey * 1.5 + _VideoValueBias * 0.12 + roll + (snow - 0.5) * 0.045, 0.07 + snow * 0.1 + roll * 2, lost);
    grey *= 1 - _VideoInterlace * 0.34 * step(0.5, fract(glass.y * Rows / 2));
    vec2 off = glass - 0.5;
    grey *= 1 - 0.9 * dot(off, off);
    vec3 cold = mix(vec3(0.012, 0.03, 0.042), vec3(0.86, 1.0, 0.98), clamp(grey, 0, 1));
    fragColour = vec4(cold * mix(vec3(0.62, 0.95, 1.0), vec3(1), clamp(grey * 1.1, 0, 1)) + Dither(), 1);
}
#endif
