// The river at night. The ripples grow with the distance of the camera, so that they do not get too dense.
#pragma blend alpha
#include "Common"
uniform vec4 _Color = vec4(0.035, 0.055, 0.12, 0.82);
uniform vec4 _Ripple = vec4(0.42, 0.5, 0.72, 1);
uniform vec4 _Shine = vec4(1, 0.66, 0.3, 1);
uniform float _RestaurantWaterScale = 1;
const float Flow = 0.35;

#ifdef FRAGMENT
void main()
{
    vec2 p = surface.position.xz / _RestaurantWaterScale;
    float wave = p.y * 0.75 + 0.3 * sin(p.x * 0.5 + Time.x * Flow) + 0.16 * sin(p.x * 1.4 - p.y * 0.6 - Time.x * Flow);
    float row = floor(wave), pixelSize = fwidth(wave), lineDistance = abs(fract(wave) - 0.5);
    float line = (1 - smoothstep(0.03, 0.03 + pixelSize, lineDistance)) * clamp(0.6 - pixelSize, 0, 1) * 1.7;
    float segments = smoothstep(0.8, 1.4, sin(p.x * 0.8 + row * 2.4 + Time.x * Flow) + sin(p.x * 0.31 - row * 5.1));
    // Warm light from the room above.
    float under = exp(-surface.position.x * surface.position.x * 0.02) * exp(-max(abs(surface.position.z) - 3, 0) * 0.045);
    vec3 baseColour = _Color.rgb + _Ripple.rgb * line * segments * 0.2 + _Shine.rgb * under * (0.05 + line * segments * 0.35);
    fragColour = vec4(ApplyFog(baseColour) + Dither(), max(_Color.a, FogAmount()));
}
#endif
