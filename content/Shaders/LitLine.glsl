// Thin lines, which are clearer the more light falls on them.
#pragma blend alpha
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Alpha = 1;
uniform float _Emit = 0;       // minimum brightness without any light

#ifdef FRAGMENT
void main()
{
    vec3 light = Light(normalize(CameraPosition.xyz - surface.position));
    float bright = max(max(max(light.r, light.g), light.b), _Emit);
    fragColour = _Color * surface.colour;
    fragColour.rgb *= _Albedo;
    fragColour.a *= _Alpha * min(bright, 1) * Coverage() * (1 - FogAmount());
}
#endif
