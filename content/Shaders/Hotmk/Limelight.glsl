// A cone of light from high above onto the speaker, widest and brightest at the bottom.
#pragma blend add
#include "Panel"
uniform float _Albedo = 0;
uniform vec2 _Size = vec2(1.5, 17);      // half the width at the bottom, and the height, in metres

#ifdef FRAGMENT
void main()
{
    vec2 point = surface.uv.xy / _Size;
    float up = point.y, across = clamp(1 - abs(point.x) / (1 - 0.6 * up), 0, 1);
    fragColour = vec4(surface.colour.rgb, _Albedo * surface.colour.a * smoothstep(0, 0.5, across) * (1 - up) * (1 - up));
}
#endif
