// A glint on the rails around a position.
#pragma blend add
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 0;
uniform vec4 _Target = vec4(0);

#ifdef FRAGMENT
void main()
{
    float near = max(1 - distance(surface.position.xz, _Target.xz) / 2.2, 0);
    fragColour = vec4(_Color.rgb * surface.colour.rgb, _Albedo * near * near * Coverage());
}
#endif
