// A video image from a live camera.
#include "Video/Signal"

#ifdef FRAGMENT
const float ScanLines = 160;

void main()
{
    vec2 uv = (surface.position.xy - _Frame.xy) / _Frame.zw;
    vec2 syncOffset = RowOffset(floor(uv.y * ScanLines) / ScanLines, 2.3);
    uv.x += RowShift(syncOffset, 0.0012);
    // Red is shifted to the left, blue to the right.
    vec3 baseColour = vec3(texture(_MainTex, uv + vec2(0.004, 0)).r, texture(_MainTex, uv).g, texture(_MainTex, uv - vec2(0.003, 0)).b);
    baseColour *= step(0, uv.x) * step(uv.x, 1);
    float grey = dot(baseColour, vec3(0.3, 0.55, 0.15));
    baseColour = mix(vec3(grey), baseColour, _VideoSaturation) * 1.5 + max(syncOffset.x, 0) * 0.05;
    baseColour *= 1 - _VideoInterlace * 0.4 * step(0.5, fract(uv.y * ScanLines / 2));
    baseColour = (baseColour + _VideoValueBias * 0.5) * smoothstep(-0.5, -0.3, _VideoValueBias);
    fragColour = vec4(max(baseColour, vec3(0.015, 0.02, 0.035)) + Dither(), 1);
}
#endif
