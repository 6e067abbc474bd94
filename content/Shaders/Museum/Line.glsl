// Thin bright lines, as wide far away as near, that fade with distance. In a flash they are black.
#pragma blend alpha
#include "Stage"
#include "Museum/Flash"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Alpha = 1;
uniform float _Ends = 1000;    // metres at which nothing of them is left, not even in a flash

#ifdef FRAGMENT
void main()
{
    float flash = Flash(seen.place);
    picture = _Color * seen.colour;
    picture.rgb *= _Albedo * (1 - flash);
    picture.a *= _Alpha * (1 - Distance());
    picture.a = mix(picture.a, 0.9, flash) * Covered() * (1 - smoothstep(_Ends - 10, _Ends, length(Eye.xyz - seen.place)));
}
#endif
