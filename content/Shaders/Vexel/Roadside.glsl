// Faces and edges along the ring road.
#define MOVES
#include "Stage"
#include "Vexel/Ring"
uniform float _Emit = 0;
uniform float _Wall = 0;

#ifdef VERTEX
void Place() { PlaceStraight(_Wall > 0); }
#endif
#ifdef FRAGMENT
void main()
{
    vec3 normal = seen.uv2.xyz;
    // The tunnel is open towards us.
    if (_Wall > 0 && dot(normal, Eye.xyz - seen.place) < 0) discard;
    vec3 lit = seen.colour.rgb * max(Light(normal) + Trail(), vec3(_Emit)) * _UnderworldAlbedo;
    picture = vec4(max(Faded(lit), Darkness) + Grain(), 1);
}
#endif
