// The wake of a boat. Its opacity grows with the speed.
#pragma blend alpha
#include "Common"
#include "Exchange/Beam"
uniform vec4 _Color = vec4(1);
uniform float _RouteTime = 0;  // position along the route, which moves the pattern
uniform float _BoatSpeed = 0;  // 0 at the boat's minimum speed, 1 at its maximum

#ifdef FRAGMENT
void main()
{
    float speed = clamp(_BoatSpeed, 0, 1), segments = 0.6 + 0.4 * sin(surface.position.z * 2.1 + surface.position.x * 3 + _RouteTime * 900);
    fragColour = vec4(_Color.rgb * surface.colour.rgb, surface.colour.a * speed * segments * Coverage() * (0.22 + 0.6 * min(Flashlight(surface.position).r + Light(vec3(0, 1, 0)).r, 1)));
}
#endif
