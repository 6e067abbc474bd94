// Outlines of the objects that are drawn with "Mine/Rock". They are only visible where light falls on them.
#pragma blend alpha
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Alpha = 1;
uniform float _Cut = 2.6;  // as in "Mine/Rock"

#ifdef FRAGMENT
void main()
{
    if (dot(surface.position.xz, normalize(CameraDirection.xz)) < -_Cut) discard;
    vec3 light = Light(normalize(CameraPosition.xyz - surface.position));
    fragColour = _Color * surface.colour;
    fragColour.a *= _Alpha * min(max(max(light.r, light.g), light.b), 1) * Coverage() * (1 - FogAmount());
}
#endif
