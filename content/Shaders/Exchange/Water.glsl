// Black water. Only a few ripples are visible, where light falls on them.
#pragma blend alpha
#include "Common"
#include "Exchange/Beam"
uniform vec4 _Ripple = vec4(0.62, 0.72, 0.8, 1);

#ifdef FRAGMENT
void main()
{
    vec3 light = Light(vec3(0, 1, 0)) * 0.5 + Flashlight(surface.position, vec3(0, 1, 0)) * 0.7;
    if (light.r < 0.012) discard;
    vec2 p = surface.position.xz;
    float row = p.y / 1.1 + 0.3 * sin(p.x * 0.7 + Time.x * 0.3) + 0.16 * sin(p.x * 1.9 - Time.x * 0.5);
    float pixelSize = fwidth(row), rowIndex = floor(row), lineDistance = abs(fract(row) - 0.5);
    float line = (1 - smoothstep(0.03, 0.03 + pixelSize, lineDistance)) * clamp(0.6 - pixelSize, 0, 1);
    float segments = smoothstep(0.9, 1.4, sin(p.x * 0.9 + rowIndex * 2.4) + sin(p.x * 0.37 - rowIndex * 5.1 + Time.x * 0.2));
    fragColour = vec4(_Ripple.rgb * light * 2, line * segments * clamp(light.r * 3, 0, 1));
}
#endif
