// Dark water that flows past the boat. Fades out on the near side while the hull is open.
#pragma blend alpha
#include "Common"
#include "Tugboat/Peel"
uniform vec4 _Color = vec4(0.03, 0.07, 0.1, 1);
uniform vec4 _Ripple = vec4(0.4, 0.62, 0.66, 1);
uniform float _TugboatInterior = 0;  // 1 darkens the water, as in the cabin
const float Flow = 0.6;
const float HullDistance = 2.3;     // in metres from the middle of the boat to its hull

#ifdef FRAGMENT
// Light that one lamp casts on the water.
vec3 LampReflection(vec3 p, vec3 lamp, float reach, vec3 colour)
{
    vec3 toLamp = lamp - p;
    float near = max(1 - dot(toLamp, toLamp) / (reach * reach), 0);
    return colour * near * near;
}

// The lamps on the boom and at the bow, and the evening light on the camera's side.
vec3 WaterLight(vec3 p)
{
    return Ambient + LampReflection(p, vec3(0, 4.6, -4.9), 11, vec3(0.5, 0.37, 0.23)) + LampReflection(p, vec3(0, 3.5, 7.6), 8, vec3(0.6, 0.5, 0.36))
        + LampReflection(p, vec3(11 * sign(CameraPosition.x), 5, 0), 15, vec3(0.2, 0.26, 0.27));
}

// Half the boat's width at the waterline.
float HullHalfWidth(float z) { return 2.3 * sqrt(clamp(min((z + 8.2) * 1.2, (8.2 - z) * 0.24), 0, 1)); }

// Whether the hull behind this point, seen from the camera, has opened.
bool IsInFrontOfOpening(vec3 p)
{
    float side = HullDistance * sign(CameraPosition.x);
    vec3 hull = mix(CameraPosition.xyz, p, (side - CameraPosition.x) / (p.x - CameraPosition.x));
    return IsInCutawaySide(hull) && OpeningDepth(hull) > 0;
}

void main()
{
    vec3 p = surface.position;
    if (abs(p.x) < HullHalfWidth(p.z)) discard;
    bool near = p.x * sign(CameraPosition.x) > CutawayDistance;
    float alpha = near ? 1 - smoothstep(0.08, 0.5, _TugboatPeel) : 1;
    if (alpha == 0 || near && _TugboatPeel > 0 && IsInFrontOfOpening(p)) discard;
    vec2 q = vec2(p.z + Time.x * Flow, p.x);
    float row = q.y / 1.3 + 0.2 * sin(q.x * 0.5 + q.y * 0.4) + 0.1 * sin(q.x * 1.3 - q.y + Time.x * 0.4);
    float pixelSize = fwidth(row), lineDistance = abs(fract(row) - 0.5), rowIndex = floor(row);
    float line = (1 - smoothstep(0.02, 0.02 + pixelSize, lineDistance)) * clamp(0.55 - pixelSize, 0, 1) * 1.8;
    float segments = smoothstep(0.7, 1.3, sin(q.x * 0.55 + rowIndex * 2.4) + sin(q.x * 0.21 - rowIndex * 5.1));
    vec3 light = WaterLight(p);
    vec3 baseColour = _Color.rgb * (0.8 + 2.4 * light) + _Ripple.rgb * line * segments * (0.14 + 1.3 * light);
    fragColour = vec4(ApplyFog(baseColour) * (1 - 0.45 * _TugboatInterior) + Dither(), alpha);
}
#endif
