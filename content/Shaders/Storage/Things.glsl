// Objects that also have a lamp of their own.
#include "Storage/Rows"

#ifdef FRAGMENT
void main()
{
    vec3 own = surface.colour.rgb, normal = Normal();
    fragColour = vec4(ApplyFog(own * Light(normal) * Burns(max(surface.position.z, First)) + Under(own, Rows(surface.position, normal))) + Dither(), 1);
}
#endif
