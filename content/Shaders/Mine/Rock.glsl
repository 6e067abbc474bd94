// The crossing, without the part that is closest to the camera, so that the view into it is free from every side.
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Cut = 2.6;      // metres from the centre of the crossing

#ifdef FRAGMENT
void main()
{
    if (dot(surface.position.xz, normalize(CameraDirection.xz)) < -_Cut) discard;
    fragColour = vec4(ApplyFog(Lit(_Color.rgb * surface.colour.rgb * _Albedo, Normal())) + Dither(), 1);
}
#endif
