// Steam or smoke: a thin thread at its base, wider and fainter towards the top.
#pragma blend add
#include "Panel"
uniform vec4 _Color = vec4(1);
uniform float _Alpha = 1;
uniform float _Albedo = 1;
uniform float _Height = 0.6;  // in the panel's units

#ifdef FRAGMENT
void main()
{
    vec2 point = surface.uv.xy / _Height;
    float up = point.y, time = Time.x * 0.5;
    float drift = up * (0.22 * sin(up * 5 - time * 2.3) + 0.12 * sin(up * 11 - time * 3.7 + 1));
    float across = (point.x - drift * 0.5) / (0.03 + 0.16 * up);
    float thread = exp(-across * across * 3) * (0.7 + 0.3 * sin(up * 9 - time * 5));
    float strength = thread * smoothstep(0.0, 0.08, up) * pow(max(1 - up, 0), 1.4);
    fragColour = vec4(_Color.rgb * surface.colour.rgb * _Albedo, _Alpha * surface.colour.a * strength);
}
#endif
