// The print of a shoe in mud: a sole and a heel with a bright rim. Fresh prints are wet.
#pragma blend alpha
#include "Common"
uniform vec4 _Color = vec4(0.05, 0.04, 0.08, 1);
uniform float _FootprintsTime = 0;
uniform float _Offset = 0;     // position of the next print in the ring, 0 to 1
uniform float _Dry = 40;       // seconds until a print has dried

#define PRINT { vec2 point; vec3 ahead; }
#ifdef VERTEX
out Print PRINT print;

void TransformVertex()
{
    SetWorldPosition((World * vec4(position, 1)).xyz + vec3(0, 0.004, 0));
    // Toe, right, heel, left. Each normal points towards the centre.
    int corner = gl_VertexID % 4;
    vec3 inwards = mat3(World) * normal;
    print.point = corner == 0 ? vec2(0, 1) : corner == 1 ? vec2(-1, 0) : corner == 2 ? vec2(0, -1) : vec2(1, 0);
    print.ahead = corner == 0 ? -inwards : corner == 2 ? inwards : cross(vec3(0, 1, 0), corner == 1 ? inwards : -inwards);
    surface.normal = vec3(0, 1, 0);
}
#endif

#ifdef FRAGMENT
in Print PRINT print;

// 1 in the centre of a pressed area, 0 at its rim.
float Depth(vec2 offset)
{
    vec2 p = print.point + offset;
    return max(1 - length((p - vec2(0, 0.17)) / vec2(0.46, 0.5)), 1 - length((p + vec2(0, 0.52)) / vec2(0.34, 0.24)));
}

void main()
{
    float deep = Depth(vec2(0)), inside = smoothstep(0.0, 0.12, deep), rim = smoothstep(-0.3, -0.06, deep) * (1 - smoothstep(0.0, 0.1, deep));
    // From a distance, only the dark colour remains.
    rim *= 1 - smoothstep(0.12, 0.4, fwidth(print.point.y));
    // The sides of the print slope towards its centre.
    vec2 slope = vec2(Depth(vec2(0.04, 0)) - deep, Depth(vec2(0, 0.04)) - deep) * 12;
    vec3 ahead = normalize(print.ahead), side = cross(ahead, vec3(0, 1, 0));
    vec3 normal = normalize(vec3(0, 1, 0) + (side * slope.x + ahead * slope.y) * (rim - inside * 0.4));
    float wet = exp(-max(_FootprintsTime - surface.uv.y, 0) / _Dry * 3) * step(0.01, surface.uv.y);
    float age = fract(_Offset - surface.uv.x), opacity = 1 - smoothstep(0.9, 1.0, age);
    vec3 light = Light(normal);
    vec3 colour = mix(vec3(0.75, 0.62, 0.62) * light, _Color.rgb, inside) + wet * inside * light * 0.1;
    fragColour = vec4(ApplyFog(colour), max(inside * 0.9, rim * 0.9) * opacity);
}
#endif
