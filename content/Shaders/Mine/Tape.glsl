// A loop of tape, with splices that move along it.
#pragma blend alpha
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _TimeOffset = 0;
uniform float _Middle = 5.6;   // height above which the tape runs to the right, and below which it runs to the left

#ifdef FRAGMENT
void main()
{
    vec3 light = Light(normalize(CameraPosition.xyz - surface.position));
    float along = dot(surface.position, cross(vec3(0, 1, 0), CameraDirection)) * (surface.position.y > _Middle ? 1 : -1);
    float splice = step(fract(along / 2.4 - _TimeOffset), 0.12);
    fragColour = _Color * surface.colour;
    fragColour.a *= min(max(max(light.r, light.g), light.b) + 0.1, 1) * (0.5 + 0.5 * splice) * Coverage() * (1 - FogAmount());
}
#endif
