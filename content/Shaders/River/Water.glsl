// Dark water with thin lines along the current, which become irregular where the water is distorted.
#include "Common"
uniform sampler2D _MainTex;      // distortion, one value for each row
uniform vec4 _Color = vec4(0.012, 0.018, 0.04, 1);
uniform vec4 _Ripple = vec4(0.42, 0.56, 0.86, 1);
uniform float _Albedo = 1;
uniform float _Flow = 0.5;       // in metres per second
uniform float _Length = 1;       // of the segment, in units of 160 metres
uniform float _NoiseOffset = 0;  // position of the segment in the distortion, in segments
uniform float _ScaleStart = 0;   // scale and deformation each multiply the distortion by 1 plus their value, from the start to the end of the segment
uniform float _ScaleEnd = 0;
uniform float _DeformationStart = 0;
uniform float _DeformationEnd = 0;

#ifdef VERTEX
float NoiseRow(int row)
{
    int rows = textureSize(_MainTex, 0).y;
    return texelFetch(_MainTex, ivec2(0, (row % rows + rows) % rows), 0).r * 2 - 1;
}

float Noise(float x)
{
    x *= textureSize(_MainTex, 0).y;
    int i = int(x);
    float a = NoiseRow(i - 1), b = NoiseRow(i), c = NoiseRow(i + 1), d = NoiseRow(i + 2), v = x - i, p = d - c - a + b;
    return p * v * v * v + (a - b - p) * v * v + (c - a) * v + b;
}

void TransformVertex()
{
    SetWorldPosition((World * vec4(position, 1)).xyz);
    float w = 0.5 - 0.5 * cos(3.14159 * uv.x);
    float distortion = (mix(_ScaleStart, _ScaleEnd, w) + 1) * (mix(_DeformationStart, _DeformationEnd, w) + 1) * 0.5 * Noise((_NoiseOffset + uv.x) * 0.2);
    surface.uv2 = vec4(160 * (_NoiseOffset + uv.x * _Length), abs(distortion), 0, 0);
}
#endif

#ifdef FRAGMENT
void main()
{
    vec2 p = vec2(surface.uv2.x - Time.x * _Flow, surface.uv.y);
    float waviness = 0.25 * sin(p.x * 0.55 + p.y * 0.3) + 0.12 * sin(p.x * 1.7 - p.y * 0.9 + Time.x * 0.5);
    float row = p.y / 1.15 + waviness * (1 + surface.uv2.y);
    float pixelSize = fwidth(row), lineDistance = abs(fract(row) - 0.5), rowIndex = floor(row);
    float line = (1 - smoothstep(0.02, 0.02 + pixelSize, lineDistance)) * clamp(0.55 - pixelSize, 0, 1) * 1.8;
    float segments = smoothstep(0.75, 1.25, sin(p.x * 0.62 + rowIndex * 2.4) + sin(p.x * 0.23 - rowIndex * 5.1));
    vec3 light = Light(vec3(0, 1, 0));
    vec3 baseColour = _Color.rgb * (1 + 3 * light) + _Ripple.rgb * line * segments * (0.2 + 1.6 * light);
    fragColour = vec4(ApplyFog(baseColour * _Albedo) + Dither(), 1);
}
#endif
