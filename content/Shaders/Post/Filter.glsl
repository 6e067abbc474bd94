// Applies the brightness setting to a finished frame, as a gamma curve: dark areas change more than bright ones, and highlights are not clipped.
#pragma depth off
#include "Common"
uniform sampler2D _MainTex;
uniform float _Brightness = 1;

#ifdef FRAGMENT
void main()
{
    vec3 colour = texture(_MainTex, surface.uv.xy).rgb;
    fragColour = vec4(pow(colour, vec3(1 / max(_Brightness, 0.05))), 1);
}
#endif
