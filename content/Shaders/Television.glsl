// An image on a glass screen, with scan lines.
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Lines = 1400;       // lines per metre, multiplied by 2 pi

#ifdef FRAGMENT
void main()
{
    float scan = 0.9 + 0.1 * sin(surface.position.y * _Lines);
    float roll = 0.06 * smoothstep(0.9, 1.0, sin(surface.position.y * 9 - Time.x * 1.7));
    fragColour = vec4(_Color.rgb * surface.colour.rgb * max(_Albedo, 0) * scan + roll + Dither(), 1);
}
#endif
