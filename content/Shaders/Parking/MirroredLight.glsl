// The reflection of a light, broken into rows that come and go.
#pragma blend add
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Alpha = 1;
uniform float _Above = 1;      // brightness of the part above the water

#ifdef FRAGMENT
void main()
{
    float strength = surface.colour.a * _Alpha;
    if (surface.uv.xy != vec2(0)) strength *= max(1 - length(surface.uv.xy * 2 - 1), 0);
    float rows = sin(surface.position.y * 13 + 1.3 * sin(surface.position.x * 2.1 + Time.x * 0.9) + Time.x * 1.4);
    strength *= surface.position.y < 0 ? 0.62 + 0.38 * rows : _Above;
    fragColour = vec4(_Color.rgb * surface.colour.rgb * _Albedo, strength);
}
#endif
