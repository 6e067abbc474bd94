// Her wings: above as the mesh says, below as _Under says.
#include "Rozoze/Beat"
uniform vec4 _Under = vec4(1.5, 1.35, 1.15, 1);
uniform float _Emit = 0;

#ifdef FRAGMENT
void main()
{
    vec3 normal = Towards(normalize(cross(dFdx(seen.place), dFdy(seen.place))), seen.place);
    vec3 own = _Color.rgb * seen.colour.rgb * _Albedo;
    if (dot(normal, mat3(World) * vec3(0, 1, 0)) < 0) own *= _Under.rgb;
    picture = vec4(Faded(max(Lit(own, normal), own * _Emit)) + Grain(), 1);
}
#endif
