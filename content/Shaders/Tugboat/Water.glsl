// Dark water that flows past the boat. Fades out on the near side while the hull is open.
#pragma blend alpha
#include "Common"
#include "Tugboat/Peel"
uniform vec4 _Color = vec4(0.03, 0.07, 0.1, 1);
uniform vec4 _Ripple = vec4(0.4, 0.62, 0.66, 1);
uniform float _TugboatInterior = 0;
const float Flow = 0.6;
const float Side = 2.3;     // in metres from the middle of the boat to its hull

#ifdef FRAGMENT
// Light that one lamp casts on the water.
vec3 Pool(vec3 p, vec3 lamp, float reach, vec3 colour)
{
    vec3 way = lamp - p;
    float near = max(1 - dot(way, way) / (reach * reach), 0);
    return colour * near * near;
}

// The lamps on the boom and at the bow, and the evening light on the camera's side.
vec3 Shine(vec3 p)
{
    return Ambient + Pool(p, vec3(0, 4.6, -4.9), 11, vec3(0.5, 0.37, 0.23)) + Pool(p, vec3(0, 3.5, 7.6), 8, vec3(0.6, 0.5, 0.36))
        + Pool(p, vec3(11 * sign(CameraPosition.x), 5, 0), 15, vec3(0.2, 0.26, 0.27));
}

// Half the boat's width at the waterline.
float Breadth(float z) { return 2.3 * sqrt(clamp(min((z + 8.2) * 1.2, (8.2 - z) * 0.24), 0, 1)); }

// Whether the hull behind this point, seen from the camera, has opened.
bool BeforeAnOpening(vec3 p)
{
    float side = Side * sign(CameraPosition.x);
    vec3 hull = mix(CameraPosition.xyz, p, (side - CameraPosition.x) / (p.x - CameraPosition.x));
    return BeforeTheCut(hull) && Opened(hull) > 0;
}

void main()
{
    vec3 p = surface.position;
    if (abs(p.x) < Breadth(p.z)) discard;
    bool near = p.x * sign(CameraPosition.x) > Cut;
    float alpha = near ? 1 - smoothstep(0.08, 0.5, _TugboatPeel) : 1;
    if (alpha == 0 || near && _TugboatPeel > 0 && BeforeAnOpening(p)) discard;
    vec2 q = vec2(p.z + Time.x * Flow, p.x);
    float row = q.y / 1.3 + 0.2 * sin(q.x * 0.5 + q.y * 0.4) + 0.1 * sin(q.x * 1.3 - q.y + Time.x * 0.4);
    float soft = fwidth(row), edge = abs(fract(row) - 0.5), which = floor(row);
    float line = (1 - smoothstep(0.02, 0.02 + soft, edge)) * clamp(0.55 - soft, 0, 1) * 1.8;
    float broken = smoothstep(0.7, 1.3, sin(q.x * 0.55 + which * 2.4) + sin(q.x * 0.21 - which * 5.1));
    vec3 light = Shine(p);
    vec3 own = _Color.rgb * (0.8 + 2.4 * light) + _Ripple.rgb * line * broken * (0.14 + 1.3 * light);
    fragColour = vec4(ApplyFog(own) * (1 - 0.45 * _TugboatInterior) + Dither(), alpha);
}
#endif
