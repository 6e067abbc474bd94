// Bones that shine through bodies and furniture, brightest at their edges.
#pragma blend add
#pragma depth off
#include "Common"
uniform vec4 _Color = vec4(0.5, 0.9, 1, 1);
uniform float _Albedo = 0;

#ifdef FRAGMENT
void main()
{
    vec3 view = normalize(CameraPosition.xyz - surface.position);
    float edge = 1 - abs(dot(Normal(), view));
    fragColour = vec4(_Color.rgb * surface.colour.rgb, _Albedo * (0.22 + 0.4 * edge * edge));
}
#endif
