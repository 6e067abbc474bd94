// A picture that comes over a wire, or from a tape: how well it comes is the same for all of them.
#include "Stage"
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
