// A video image from a live camera.
#include "Video/Signal"

#ifdef FRAGMENT
const float Rows = 160;

void main()
{
    vec2 at = (surface.position.xy - _Frame.xy) / _Frame.zw;
    vec2 stray = RowOffset(floor(at.y * Rows) / Rows, 2.3);
    at.x += Shift(stray, 0.0012);
    // Colour lags behind brightness.
    vec3 own = vec3(texture(_MainTex, at + vec2(0.004, 0)).r, texture(_MainTex, at).g, texture(_MainTex, at - vec2(0.003, 0)).b);
    own *= step(0, at.x) * step(at.x, 1);
    float grey = dot(own, vec3(0.3, 0.55, 0.15));
    own = mix(vec3(grey), own, _VideoSaturation) * 1.5 + max(stray.x, 0) * 0.05;
    own *= 1 - _VideoInterlace * 0.4 * step(0.5, fract(at.y * Rows / 2));
    own = (own + _VideoValueBias * 0.5) * smoothstep(-0.5, -0.3, _VideoValueBias);
    fragColour = vec4(max(own, vec3(0.015, 0.02, 0.035)) + Dither(), 1);
}
#endif
