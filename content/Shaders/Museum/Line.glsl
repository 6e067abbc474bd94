// Thin bright lines with a constant width on the screen. They fade with distance, and are black in a flash.
#pragma blend alpha
#include "Common"
#include "Museum/Flash"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Alpha = 1;
uniform float _Ends = 1000;    // metres from the camera at which they end, even in a flash

#ifdef FRAGMENT
void main()
{
    float flash = FlashStrength(surface.position);
    fragColour = _Color * surface.colour;
    fragColour.rgb *= _Albedo * (1 - flash);
    fragColour.a *= _Alpha * (1 - FogAmount());
    fragColour.a = mix(fragColour.a, 0.9, flash) * Coverage() * (1 - smoothstep(_Ends - 10, _Ends, length(CameraPosition.xyz - surface.position)));
}
#endif
