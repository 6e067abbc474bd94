// A picture that comes over a wire, or from a tape: how well it comes is the same for all of them.
#include "Common"
uniform sampler2D _MainTex;
uniform vec4 _Frame = vec4(0, 0, 1, 1);      // where it hangs: left, below, width, height
uniform sampler2D _VideoHsyncNoise;
uniform float _VideoHsyncJitterFov = 5;
uniform float _VideoHsyncOffsetFov = 1;
uniform float _VideoHsyncOffset = 0.01;
uniform float _VideoHsyncJitter = 0.5;
uniform float _VideoHsyncSpeed = 1;
uniform float _VideoSaturation = 1;
uniform float _VideoValueBias = -0.2;
uniform float _VideoInterlace = 0.5;

#ifdef FRAGMENT
// how far a row strays to the side: by itself, the more the higher its own pitch, and with those around it
vec2 GlyphOffset(float row, float pitch)
{
    float time = Time.x * _VideoHsyncSpeed;
    return vec2(texture(_VideoHsyncNoise, vec2(fract(row * pitch + time * 3.1), fract(time * 1.7))).r,
                texture(_VideoHsyncNoise, vec2(fract(row * 0.31 + time * 0.6), 0.5)).r) - 0.5;
}

// so much for the row itself; what it shares with others is the same for every picture
float Shift(vec2 stray, float own)
{
    return stray.x * own * _VideoHsyncJitter * _VideoHsyncJitterFov + stray.y * 2.5 * _VideoHsyncOffset * _VideoHsyncOffsetFov;
}
#endif
