// A row of bottles: how far they are filled, their caps and labels. Their content glows a little.
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Albedo = 1;
uniform float _WhiskeyFill = 1;  // 0 is empty, 1 is full
uniform float _Visibility = 2;   // from 1 on with caps, from 2 on with labels
const float Neck = 0.44, Shoulder = 0.3;

#ifdef FRAGMENT
void main()
{
    float height = surface.uv.y, edge = clamp(length(surface.uv.xz) > 0.0001 ? abs(normalize(surface.uv.xz).x) : 0.0, 0, 1);
    float inside = step(height, _WhiskeyFill * (Neck - 0.08));
    vec3 glass = mix(vec3(0.1, 0.2, 0.24), vec3(0.5, 0.72, 0.76), edge * edge * edge);
    vec3 whiskey = mix(vec3(1.0, 0.62, 0.22), vec3(0.66, 0.3, 0.1), edge * edge);
    vec3 baseColour = mix(glass, whiskey, inside);
    if (_Visibility >= 1 && height > Neck) baseColour = vec3(0.86, 0.3, 0.26);
    if (_Visibility >= 2 && height > 0.07 && height < 0.22) baseColour = vec3(0.95, 0.88, 0.72);
    baseColour *= _Color.rgb * _Albedo;
    fragColour = vec4(ApplyFog(max(Lit(baseColour, Normal()), baseColour * (0.35 + 0.3 * inside))) + Dither(), 1);
}
#endif
