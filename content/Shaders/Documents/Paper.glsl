// The documents in the Modern viewer, lit by a single lamp from the upper left.
// Transparent while the viewer fades, but still written to the depth buffer, so that they hide what lies below.
#pragma blend alpha
#pragma depth write
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Emit = 0;
uniform float _Pool = 0.45;     // distance from the lamp up to which the paper has full brightness, in screen heights

#ifdef FRAGMENT
const vec3 Warm = vec3(1.0, 0.95, 0.86), Night = vec3(0.2, 0.19, 0.34);
const vec3 LampDirection = vec3(-0.32, 0.38, -0.87);

#ifdef WORN
vec3 ApplyWear(vec3 paper);
#else
vec3 ApplyWear(vec3 paper) { return paper; }
#endif

void main()
{
    vec2 fromLamp = (gl_FragCoord.xy - vec2(0.47, 0.56) * Resolution.xy) / Resolution.y;
    float facing = clamp(dot(Normal(), LampDirection) / 0.87, 0, 1.15);
    vec3 light = mix(Warm, Night, smoothstep(_Pool, 1.3, length(fromLamp))) * (0.25 + 0.75 * facing);
    vec3 baseColour = ApplyWear(_Color.rgb * surface.colour.rgb * _Albedo);
    fragColour = vec4(max(baseColour * light, baseColour * _Emit) + Dither(), _Color.a * surface.colour.a);
}
#endif
