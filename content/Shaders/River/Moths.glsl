// Moths around a lamp. Each line is the distance that one of them has just flown.
#pragma blend add
#include "Common"
uniform vec4 _Color = vec4(1);
uniform float _Radius = 0.9;      // in metres
uniform float _Trail = 0.05;      // in seconds

#ifdef VERTEX
// The vertex colour holds the angle at which a moth starts, in half turns, and three random values.
vec3 MothPosition(float t)
{
    float angle = colour.r * 3.14159 + t * (1.3 + 2.2 * colour.g) * (colour.b > 0.5 ? 1 : -1);
    float radius = _Radius * (0.3 + 0.7 * colour.a) * (1 + 0.35 * sin(t * (3.1 + colour.g * 2) + colour.r * 9));
    return vec3(sin(angle) * radius, 0.5 * _Radius * sin(t * (2.3 + colour.b) + colour.g * 6) + 0.05 * sin(t * 19), cos(angle) * radius);
}

void TransformVertex()
{
    SetWorldPosition((World * vec4(MothPosition(Time.x - uv.x * _Trail), 1)).xyz);
    surface.colour = vec4(1, 1, 1, 1 - uv.x * 0.7);
}
#endif

#ifdef FRAGMENT
void main()
{
    float lamp = 1 / (1 + 4 * dot(surface.position - World[3].xyz, surface.position - World[3].xyz));
    fragColour = vec4(_Color.rgb, _Color.a * lamp * surface.colour.a * Coverage() * (1 - FogAmount()));
}
#endif
