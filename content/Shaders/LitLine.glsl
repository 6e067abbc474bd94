// Thin lines that one only sees by the light that falls on them.
#pragma blend alpha
#include "Stage"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Alpha = 1;
uniform float _Emit = 0;       // shines by itself

#ifdef FRAGMENT
void main()
{
    vec3 light = Light(normalize(Eye.xyz - seen.place));
    float bright = max(max(max(light.r, light.g), light.b), _Emit);
    picture = _Color * seen.colour;
    picture.rgb *= _Albedo;
    picture.a *= _Alpha * min(bright, 1) * Covered() * (1 - Distance());
}
#endif
