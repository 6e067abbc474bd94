// Light in the water, which moving waves break into stripes.
#pragma blend add
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Alpha = 1;

#ifdef FRAGMENT
void main()
{
    vec2 p = surface.position.xz;
    float rows = sin(p.x * 2.1 + p.y * 2.9 + sin(p.x * 1.3 - p.y * 0.7 + Time.x * 1.1) * 1.6 + Time.x * 0.9);
    float strength = surface.colour.a * _Alpha * (0.6 + 0.4 * rows) * (1 - FogAmount());
    fragColour = vec4(_Color.rgb * surface.colour.rgb * _Albedo, strength);
}
#endif
