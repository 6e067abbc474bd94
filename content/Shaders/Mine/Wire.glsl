// The trolley arm lifts its wire, which is bright where they touch.
#pragma blend alpha
#include "Stage"
uniform vec4 _Color = vec4(1);
uniform float _Alpha = 0.5;
uniform float _Lift = 0.16;    // metres
uniform vec4 _ArmContact = vec4(0, -100, 0, 1);

#ifdef VERTEX
void Place()
{
    vec3 place = (World * vec4(position, 1)).xyz;
    float near = max(1 - distance(place.xz, _ArmContact.xz) / 5, 0);
    place.y += _Lift * near * near;
    Show(place);
}
#endif
#ifdef FRAGMENT
void main()
{
    float near = max(1 - distance(seen.place, _ArmContact.xyz) / 3, 0);
    picture = _Color * seen.colour;
    picture.a *= (_Alpha + near * near) * Covered() * (1 - Distance());
}
#endif
