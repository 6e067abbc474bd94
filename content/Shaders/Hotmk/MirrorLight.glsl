// The reflection of a light in the water, broken up by waves.
#pragma blend add
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Alpha = 1;

#ifdef FRAGMENT
void main()
{
    float wave = sin(surface.position.y * 3.4 + Time.x * 1.2 + 2 * sin(surface.position.x * 0.6 + Time.x * 0.5));
    float strength = surface.colour.a * (0.45 + 0.55 * wave);
    fragColour = vec4(_Color.rgb * surface.colour.rgb * _Albedo, _Alpha * max(strength, 0) * surface.colour.a);
}
#endif
