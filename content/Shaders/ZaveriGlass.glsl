// The round glass of the machine, slightly curved, with the image that the beam has left on it.
#include "Panel"
uniform sampler2D _MainTex;
uniform float _Radius = 4.6;
uniform vec3 _Beam = vec3(0.80, 1.0, 0.94);
uniform vec3 _Glow = vec3(0.12, 0.74, 0.64);
uniform vec3 _Memory = vec3(0.62, 0.25, 0.06);

#ifdef FRAGMENT
void main()
{
    vec2 point = surface.uv.xy / _Radius;
    float squaredRadius = dot(point, point);
    vec3 light = texture(_MainTex, point * (0.47 + 0.03 * squaredRadius) + 0.5).rgb;
    vec3 traces = light.r * _Beam + light.g * _Glow + light.b * _Memory;
    vec3 glass = mix(vec3(0.012, 0.030, 0.034), vec3(0.004, 0.007, 0.012), squaredRadius);
    // Reflection of the fire, far to the left.
    vec2 fromReflection = (point - vec2(-0.74, -0.40)) * vec2(9, 3.4);
    glass += vec3(0.20, 0.095, 0.035) * max(0.5 - dot(fromReflection, fromReflection), 0);
    fragColour = vec4(glass + traces * (1 - 0.5 * squaredRadius * squaredRadius) + Dither(), 1);
}
#endif
