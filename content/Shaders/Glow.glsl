// Light in the air: additive discs, cones and beams. With texture coordinates, the light is round.
// Without them, the vertex colours define how it fades.
#pragma blend add
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Alpha = 1;
uniform float _Faded = 1;      // 0 ignores the fog

#ifdef FRAGMENT
void main()
{
    float strength = surface.colour.a * Coverage() * (1 - _Faded * FogAmount());
    if (surface.uv.xy != vec2(0)) strength *= max(1 - length(surface.uv.xy * 2 - 1), 0);
    fragColour = vec4(_Color.rgb * surface.colour.rgb * _Albedo, _Color.a * _Alpha * strength * strength);
}
#endif
