// Thin lines and pools of light along the ring road.
#pragma blend add
#define MOVES
#include "Stage"
#include "Vexel/Ring"
uniform float _Wall = 0;
uniform float _Emit = 0.2;

#ifdef VERTEX
void Place() { PlaceStraight(_Wall > 0); }
#endif
#ifdef FRAGMENT
void main()
{
    float strength = seen.colour.a * Covered() * (1 - Distance());
    picture = vec4(seen.colour.rgb * (min(Light(seen.uv2.xyz), vec3(1)) + _Emit) * _UnderworldAlbedo, strength);
}
#endif
