// Thin bright lines, as wide far away as near, that fade with distance. In a flash they are black.
#pragma blend alpha
#include "Common"
#include "Museum/Flash"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Alpha = 1;
uniform float _Ends = 1000;    // metres at which nothing of them is left, not even in a flash

#ifdef FRAGMENT
void main()
{
    float flash = Flash(surface.position);
    fragColour = _Color * surface.colour;
    fragColour.rgb *= _Albedo * (1 - flash);
    fragColour.a *= _Alpha * (1 - FogAmount());
    fragColour.a = mix(fragColour.a, 0.9, flash) * Coverage() * (1 - smoothstep(_Ends - 10, _Ends, length(CameraPosition.xyz - surface.position)));
}
#endif
