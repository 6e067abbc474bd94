// Still, dark water with a few bright ripples that drift.
#pragma blend alpha
#include "Common"
uniform vec4 _Color = vec4(0.05, 0.08, 0.16, 1);
uniform vec4 _Ripple = vec4(0.45, 0.55, 0.75, 1);
uniform float _Albedo = 1;
uniform float _Alpha = 1;
uniform float _Flow = 0.3;      // approximate speed of the waves, in metres per second
uniform float _Scale = 1.2;     // distance between ripples, in metres

#ifdef FRAGMENT
void main()
{
    vec2 p = surface.position.xz / _Scale;
    float drift = Time.x * _Flow / _Scale;
    float wave = p.y + 0.35 * sin(p.x * 0.9 + drift) + 0.2 * sin(p.x * 2.3 - drift * 1.7);
    float row = floor(wave);
    float segments = sin(p.x * 1.3 + row * 2.4 + drift) + sin(p.x * 0.47 - row * 5.1);
    float lineDistance = abs(fract(wave) - 0.5);
    float pixelSize = fwidth(wave);
    float line = (1 - smoothstep(0.03, 0.03 + pixelSize, lineDistance)) * smoothstep(0.9, 1.3, segments) * clamp(0.5 - pixelSize, 0, 1) * 2;
    vec3 light = Light(vec3(0, 1, 0));
    fragColour = vec4(ApplyFog((_Color.rgb * (0.6 + light) + _Ripple.rgb * line * (0.25 + light)) * _Albedo), _Color.a * _Alpha);
}
#endif
