// What a boat leaves behind: longer the faster it is, and gone when it stands.
#pragma blend alpha
#include "Stage"
#include "Exchange/Beam"
uniform vec4 _Color = vec4(1);
uniform float _RouteTime = 0;
uniform float _BoatSpeed = 0;

#ifdef FRAGMENT
void main()
{
    float fast = clamp(_BoatSpeed, 0, 1), broken = 0.6 + 0.4 * sin(seen.place.z * 2.1 + seen.place.x * 3 + _RouteTime * 900);
    picture = vec4(_Color.rgb * seen.colour.rgb, seen.colour.a * fast * broken * Covered() * (0.22 + 0.6 * min(Beam(seen.place).r + Light(vec3(0, 1, 0)).r, 1)));
}
#endif
