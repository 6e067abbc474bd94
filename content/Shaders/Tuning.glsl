// A weak signal: one image replaces another, line by line.
#pragma blend alpha
#pragma depth write
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _Emit = 0;
uniform float _Tune = 0.4;  // from 0.4 to 1.1 the second image replaces the first, from 1.3 to 2 the first one returns
uniform float _Second = 0;  // 1 for objects in the second image

#ifdef FRAGMENT
void main()
{
    float second = (_Tune < 1.2 ? _Tune - 0.4 : 2 - _Tune) / 0.7;
    float row = floor(gl_FragCoord.y / (Resolution.z * 5));
    float threshold = 0.05 + 0.9 * mix(Random(vec2(row, 0)), Random(vec2(row, floor(Time.x * 8))), 0.25);
    if (threshold < second == _Second < 0.5) discard;
    vec3 baseColour = _Color.rgb * surface.colour.rgb * _Albedo;
    vec3 lit = ApplyFog(max(Lit(baseColour, Normal()), baseColour * _Emit));
    float snow = 1 - smoothstep(0.0, 0.12, abs(threshold - second));
    fragColour = vec4(lit + snow * vec3(0.16, 0.24, 0.26) * Random(vec2(floor(gl_FragCoord.x / 4), row + Time.x)), surface.colour.a * Coverage());
}
#endif
