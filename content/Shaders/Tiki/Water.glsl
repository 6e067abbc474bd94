// Black water with a few lines where it moves. Unlit: the scene places the reflections of its lights itself.
#include "Common"
uniform vec4 _Color = vec4(0.012, 0.014, 0.03, 1);
uniform vec4 _Ripple = vec4(0.13, 0.12, 0.24, 1);
uniform float _Flow = 0.22;     // approximate speed of the waves, in metres per second
uniform float _Scale = 2.3;     // metres from line to line

#ifdef FRAGMENT
void main()
{
    vec2 p = surface.position.xz / _Scale;
    float drift = Time.x * _Flow / _Scale;
    float wave = p.y + 0.35 * sin(p.x * 0.9 + drift) + 0.2 * sin(p.x * 2.3 - drift * 1.7);
    float pixelSize = fwidth(wave), line = 1 - smoothstep(0.03, 0.03 + pixelSize, abs(fract(wave) - 0.5));
    // Skip the pixels between the lines, which are most of them.
    if (line > 0)
    {
        float row = floor(wave);
        line *= smoothstep(0.9, 1.3, sin(p.x * 1.3 + row * 2.4 + drift) + sin(p.x * 0.47 - row * 5.1)) * clamp(0.5 - pixelSize, 0, 1) * 2;
    }
    fragColour = vec4(_Color.rgb + _Ripple.rgb * line * (1 - FogAmount()), 1);
}
#endif
