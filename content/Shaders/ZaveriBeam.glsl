// A beam that draws lines on the glass. The channels are not colours, but fade at different speeds: red is where the beam is now,
// green glows for a moment, and blue stays. "ZaveriGlass" gives them their colours. Yellow lines are lights: they go mostly to blue, the only channel with a warm colour.
#pragma blend lighten
#pragma depth off
#include "Common"
uniform mat4 _ZaveriMV;
uniform mat4 _ZaveriMVP;
uniform mat4 _ZaveriImage;  // transform of the whole image
uniform float _ZaveriFogNear;
uniform float _ZaveriFogFar = 100;
uniform float _ZaveriIntensity = 1;
uniform float _ZaveriFlicker = 1;
uniform float _Albedo = 1;
uniform float _Emit = 1;    // brightness of flashing lights
uniform float _ZaveriBeamScale = 0.1;
uniform float _ZaveriBeamTime = 0;
uniform float _ZaveriBeamNoiseOffsetX = 0;
uniform float _ZaveriBeamNoiseOffsetY = 0;
uniform float _ZaveriBeamNoiseScale = 1;
uniform float _ZaveriBeamNoiseSpeed = 1;

#ifdef VERTEX
float RandomDeviation(float x) { return Random(vec2(x, 0)) * 2 - 1; }

// Noise that is close to 0 most of the time, with rare peaks.
float PeakNoise(float x)
{
    float whole = floor(x), fraction = fract(x);
    float off = mix(RandomDeviation(whole), RandomDeviation(whole + 1), fraction * fraction * (3 - 2 * fraction));
    return off * off * off * off * off * 0.6;
}

void TransformVertex()
{
    vec4 worldPosition = World * vec4(position, 1);
    vec4 clipPosition = _ZaveriMVP * worldPosition;
    float x = uv.x * _ZaveriBeamNoiseScale + Time.x * _ZaveriBeamNoiseSpeed;
    vec2 noiseOffset = vec2(PeakNoise(x) * _ZaveriBeamNoiseOffsetX, PeakNoise(x + 37) * _ZaveriBeamNoiseOffsetY);
    gl_Position = clipPosition;
    gl_Position.xy = (_ZaveriImage * vec4(clipPosition.xy + noiseOffset * clipPosition.w, 0, clipPosition.w)).xy;
    float fogAmount = clamp((-(_ZaveriMV * worldPosition).z - _ZaveriFogNear) / max(_ZaveriFogFar - _ZaveriFogNear, 0.001), 0, 1);
    surface.colour = colour * Tint;
    surface.colour.a *= 1 - fogAmount;
    surface.uv = uv;
    surface.uv2 = vec4(0);
#ifdef LINES
    // The beam is slower at corners, where the glass gets more light.
    float whole = abs(ownUv.x - otherUv.x);
    surface.uv2 = vec4(float(gl_VertexID >> 1 & 1), whole, 0, 0);
#endif
}
#endif

#ifdef FRAGMENT
void main()
{
    float age = fract(_ZaveriBeamTime - surface.uv.x * _ZaveriBeamScale);
    float now = exp2(-age * 22), lately = exp2(-age * 3);
    float corner = min(surface.uv2.x, 1 - surface.uv2.x) * surface.uv2.y;
    float slow = 0.7 + 0.6 * exp2(-corner * 18);
    float light = 1 - exp2(-_ZaveriIntensity * slow * max(surface.colour.r, surface.colour.g) * surface.colour.a);
#if defined(LINES) || defined(POINTS)
    float off = length(across), sharp = exp2(-off * off * 70), soft_ = pow(max(1 - off, 0), 3) * 0.3;
#else
    float sharp = 1, soft_ = 0;
#endif
    light *= max(sharp, soft_) * _ZaveriFlicker * _Albedo * _Emit;
    float warm = clamp(1 - surface.colour.b / max(surface.colour.r, 0.001), 0, 1), left = light * max(now, lately);
    fragColour = vec4(light * now * (1 - 0.7 * warm), left * (1 - warm), left * mix(0.5, 2.4, warm), 1);
}
#endif
