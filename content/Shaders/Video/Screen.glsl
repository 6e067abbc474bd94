// A picture that comes over a wire.
#include "Video/Signal"

#ifdef FRAGMENT
const float Rows = 160;

void main()
{
    vec2 at = (seen.place.xy - _Frame.xy) / _Frame.zw;
    float row = floor(at.y * Rows) / Rows, time = Time.x * _VideoHsyncSpeed;
    float fine = texture(_VideoHsyncNoise, vec2(fract(row * 2.3 + time * 3.1), fract(time * 1.7))).r - 0.5;
    float coarse = texture(_VideoHsyncNoise, vec2(fract(row * 0.31 + time * 0.6), 0.5)).r - 0.5;
    at.x += fine * _VideoHsyncJitter * _VideoHsyncJitterFov * 0.0012 + coarse * _VideoHsyncOffset * _VideoHsyncOffsetFov * 2.5;
    // Colour comes a little later than light.
    vec3 own = vec3(texture(_MainTex, at + vec2(0.004, 0)).r, texture(_MainTex, at).g, texture(_MainTex, at - vec2(0.003, 0)).b);
    own *= step(0, at.x) * step(at.x, 1);
    float grey = dot(own, vec3(0.3, 0.55, 0.15));
    own = mix(vec3(grey), own, _VideoSaturation) * 1.5 + max(fine, 0) * 0.05;
    own *= 1 - _VideoInterlace * 0.4 * step(0.5, fract(at.y * Rows / 2));
    own = (own + _VideoValueBias * 0.5) * smoothstep(-0.5, -0.3, _VideoValueBias);
    picture = vec4(max(own, vec3(0.015, 0.02, 0.035)) + Grain(), 1);
}
#endif
