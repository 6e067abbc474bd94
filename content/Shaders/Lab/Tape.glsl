// A tape played back: grey with a tint of cyan, with scan lines, and torn by glitches. Without a signal there is only noise.
#include "Video/Signal"

#ifdef FRAGMENT
const float ScanLines = 270;

void main()
{
    vec2 screenPosition = (surface.position.xy - _Frame.xy) / _Frame.zw, at = screenPosition;
    vec2 syncOffset = RowOffset(floor(at.y * ScanLines) / ScanLines, 7.3);
    // The switching of the video heads distorts the lower edge.
    float headSwitch = smoothstep(0.022, 0.0, at.y);
    at.x += RowShift(syncOffset, 0.0004) + headSwitch * (0.05 + 0.04 * syncOffset.x);

    // The picture tube smears brightness to the right.
    float grey = 0;
    for (int i = 0; i < 4; i++) grey += dot(texture(_MainTex, at - vec2(0.0011 * i, 0)).rgb, vec3(0.3, 0.55, 0.15)) * (0.46 - 0.14 * i);
    grey *= step(0, at.x) * step(at.x, 1);
    float roll = smoothstep(0.93, 1.0, sin(at.y * 5 - Time.x * 0.8)) * 0.035;
    float snow = Random(floor(vec2(screenPosition.x * 360, screenPosition.y * ScanLines)) + floor(Time.x * 24) * 7.0);
    float signalLoss = 1 - smoothstep(-0.5, -0.46, _VideoValueBias);
    grey = mix(grey * 1.5 + _VideoValueBias * 0.12 + roll + (snow - 0.5) * 0.045, 0.07 + snow * 0.1 + roll * 2, signalLoss);
    grey *= 1 - _VideoInterlace * 0.34 * step(0.5, fract(screenPosition.y * ScanLines / 2));
    vec2 fromCentre = screenPosition - 0.5;
    grey *= 1 - 0.9 * dot(fromCentre, fromCentre);
    vec3 tinted = mix(vec3(0.012, 0.03, 0.042), vec3(0.86, 1.0, 0.98), clamp(grey, 0, 1));
    fragColour = vec4(tinted * mix(vec3(0.62, 0.95, 1.0), vec3(1), clamp(grey * 1.1, 0, 1)) + Dither(), 1);
}
#endif
