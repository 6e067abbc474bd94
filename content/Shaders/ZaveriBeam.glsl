// A beam that draws on glass. Red is what it hits now, green glows for a moment, blue stays on the glass.
// Yellow lines are lights. They go to blue at once, which makes them the only warm colour in a drawing.
#pragma blend lighten
#pragma depth off
#include "Common"
uniform mat4 _ZaveriMV;
uniform mat4 _ZaveriMVP;
uniform mat4 _ZaveriPicture;         // transform of the whole image
uniform float _ZaveriFogNear;
uniform float _ZaveriFogFar = 100;
uniform float _ZaveriIntensity = 1;
uniform float _ZaveriFlicker = 1;
uniform float _Albedo = 1;
uniform float _Emit = 1;              // for blinking lights
uniform float _ZaveriBeamScale = 0.1;
uniform float _ZaveriBeamTime = 0;
uniform float _ZaveriBeamNoiseOffsetX = 0;
uniform float _ZaveriBeamNoiseOffsetY = 0;
uniform float _ZaveriBeamNoiseScale = 1;
uniform float _ZaveriBeamNoiseSpeed = 1;

#ifdef VERTEX
float GlyphOffset(float at) { return Random(vec2(at, 0)) * 2 - 1; }

// Noise that is close to 0 most of the time, with rare peaks.
float Unrest(float at)
{
    float whole = floor(at), share = fract(at);
    float off = mix(GlyphOffset(whole), GlyphOffset(whole + 1), share * share * (3 - 2 * share));
    return off * off * off * off * off * 0.6;
}

void TransformVertex()
{
    vec4 place = World * vec4(position, 1);
    vec4 shown = _ZaveriMVP * place;
    float at = uv.x * _ZaveriBeamNoiseScale + Time.x * _ZaveriBeamNoiseSpeed;
    vec2 torn = vec2(Unrest(at) * _ZaveriBeamNoiseOffsetX, Unrest(at + 37) * _ZaveriBeamNoiseOffsetY);
    gl_Position = shown;
    gl_Position.xy = (_ZaveriPicture * vec4(shown.xy + torn * shown.w, 0, shown.w)).xy;
    float far = clamp((-(_ZaveriMV * place).z - _ZaveriFogNear) / max(_ZaveriFogFar - _ZaveriFogNear, 0.001), 0, 1);
    surface.colour = colour * Tint;
    surface.colour.a *= 1 - far;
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
    float ago = fract(_ZaveriBeamTime - surface.uv.x * _ZaveriBeamScale);
    float now = exp2(-ago * 22), lately = exp2(-ago * 3);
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
