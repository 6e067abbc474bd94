// Shared by the video images: AnalogVideo sets how disturbed the signal is.
#include "Common"
uniform sampler2D _MainTex;
uniform vec4 _Frame = vec4(0, 0, 1, 1);  // area of the image in the scene, in metres: left, bottom, width, height
uniform sampler2D _VideoHsyncNoise;
uniform float _VideoHsyncJitterFov = 5;
uniform float _VideoHsyncOffsetFov = 1;
uniform float _VideoHsyncOffset = 0.01;
uniform float _VideoHsyncJitter = 0.5;
uniform float _VideoHsyncSpeed = 1;
uniform float _VideoSaturation = 1;
uniform float _VideoValueBias = -0.2;    // changes the brightness; at -0.5 there is no signal
uniform float _VideoInterlace = 0.5;     // strength of the dark scan lines, 0 to 1

#ifdef FRAGMENT
// Horizontal offsets of a row. X differs from row to row, the more so with a higher pitch; Y is similar for neighbouring rows.
vec2 RowOffset(float row, float pitch)
{
    float time = Time.x * _VideoHsyncSpeed;
    return vec2(texture(_VideoHsyncNoise, vec2(fract(row * pitch + time * 3.1), fract(time * 1.7))).r,
                texture(_VideoHsyncNoise, vec2(fract(row * 0.31 + time * 0.6), 0.5)).r) - 0.5;
}

// Adds up both offsets. Only the first one is scaled by "amount".
float RowShift(vec2 syncOffset, float amount)
{
    return syncOffset.x * amount * _VideoHsyncJitter * _VideoHsyncJitterFov + syncOffset.y * 2.5 * _VideoHsyncOffset * _VideoHsyncOffsetFov;
}
#endif
