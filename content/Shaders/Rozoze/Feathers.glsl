// The wings. The colour of their underside is multiplied by _Under.
#include "Rozoze/Beat"
uniform vec4 _Under = vec4(1.5, 1.35, 1.15, 1);
uniform float _Emit = 0;

#ifdef FRAGMENT
void main()
{
    vec3 normal = FaceCamera(normalize(cross(dFdx(surface.position), dFdy(surface.position))), surface.position);
    vec3 baseColour = _Color.rgb * surface.colour.rgb * _Albedo;
    if (dot(normal, mat3(World) * vec3(0, 1, 0)) < 0) baseColour *= _Under.rgb;
    fragColour = vec4(ApplyFog(max(Lit(baseColour, normal), baseColour * _Emit)) + Dither(), 1);
}
#endif
