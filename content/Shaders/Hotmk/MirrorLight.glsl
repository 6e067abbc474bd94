// A light in black water: long, and in pieces.
#pragma blend add
#include "Stage"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Alpha = 1;

#ifdef FRAGMENT
void main()
{
    float wave = sin(seen.place.y * 3.4 + Time.x * 1.2 + 2 * sin(seen.place.x * 0.6 + Time.x * 0.5));
    float strength = seen.colour.a * (0.45 + 0.55 * wave);
    picture = vec4(_Color.rgb * seen.colour.rgb * _Albedo, _Alpha * max(strength, 0) * seen.colour.a);
}
#endif
