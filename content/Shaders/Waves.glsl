// Black water with lines of reflected light, which are bent by waves from one point.
#include "Common"
uniform vec4 _Color = vec4(0.5, 0.74, 1, 1);
uniform float _Albedo = 1;
uniform vec4 _Origin = vec4(0);      // origin of the waves and of the light
uniform float _Timescale = 0;        // phase of the waves, advanced by the game
uniform float _Amp = 0;

#ifdef FRAGMENT
const float LinesPerMetre = 2.1;

void main()
{
    vec2 fromOrigin = surface.position.xz - _Origin.xz;
    float far = length(fromOrigin), phase = _Timescale * 32;
    float wave = sin(far * 2.4 - phase) + 0.5 * sin(far * 4.1 - phase * 1.6 + 0.2 * fromOrigin.x) + 0.35 * sin(fromOrigin.x * 1.1 + phase);
    float row = surface.position.z * LinesPerMetre + _Amp * 4.5 * wave / (1 + 0.1 * far);
    float pixelSize = fwidth(row), lineDistance = abs(fract(row) - 0.5);
    float line = (1 - smoothstep(0.02, 0.02 + pixelSize, lineDistance)) * clamp(0.6 - pixelSize, 0, 1) * 1.8;
    float segments = smoothstep(-0.9, 0.4, sin(surface.position.x * 0.8 + floor(row) * 2.4) + sin(surface.position.x * 0.31 - floor(row) * 5.1) + 4 * _Amp);
    float shine = exp(-0.2 * far) + 0.035;
    fragColour = vec4(ApplyFog(_Color.rgb * (line * segments * shine + 0.05 * exp(-0.3 * far)) * _Albedo) + Dither(), 1);
}
#endif
