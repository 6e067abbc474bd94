// Thin lines, which are fainter on the far side of the hall.
#pragma blend alpha
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Alpha = 1;
const float Near = -6, Far = 9, Least = 0.3;

#ifdef FRAGMENT
void main()
{
    float behind = dot(surface.position.xz, normalize(CameraDirection.xz));
    fragColour = _Color * surface.colour;
    fragColour.rgb *= _Albedo;
    fragColour.a *= _Alpha * Coverage() * mix(1, Least, smoothstep(Near, Far, behind));
}
#endif
