// The road, a line of light, and the ribs of the tunnel around it. Both follow the same curve as the truck.
#pragma blend add
#include "Common"
uniform float _Sections = 16;
uniform float _SectionIndex = 0;
uniform float _TunnelRadius = 1;
uniform float _CircleRadius = 10;
uniform vec4 _SamplesU = vec4(0.5);     // samples around this section: distance from the centre, height, and width
uniform vec4 _SamplesV = vec4(0);
uniform vec4 _SamplesW = vec4(0.5);
uniform float _Narrow = 0.75;
uniform float _Wide = 1.6;
uniform vec3 _Glow = vec3(0.3, 0.32, 0.7);      // light of the ribs themselves
uniform vec4 _UnderworldTruckPositionDelayed = vec4(0, 0, 0, 1);
uniform float _UnderworldAlbedo = 1;

#ifdef VERTEX
float CubicInterpolation(vec4 s, float f)
{
    float p = s.w - s.z - s.x + s.y;
    return ((p * f + s.x - s.y - p) * f + s.z - s.x) * f + s.y;
}

void TransformVertex()
{
    float along = uv.y * _Sections - _SectionIndex, turn = uv.y * 6.2831853, around = uv.x * 6.2831853;
    vec2 rib = vec2(sin(around), -cos(around)), outwards = vec2(cos(turn), sin(turn));
    bool road = colour.a > 0.9;
    width = road ? 2 : 1.2;
    // The floor is flat.
    vec2 side = vec2(rib.x, max(rib.y + 0.707, 0)) * _TunnelRadius * mix(_Narrow, _Wide, CubicInterpolation(_SamplesW, along));
    vec2 horizontal = outwards * (_CircleRadius + (2 * CubicInterpolation(_SamplesU, along) - 1) * 2 + side.x);
    SetWorldPosition(vec3(horizontal.x, CubicInterpolation(_SamplesV, along) - _TunnelRadius + side.y, horizontal.y));
    surface.uv2 = vec4(road ? vec3(0, 1, 0) : -vec3(outwards.x * rib.x, rib.y, outwards.y * rib.x), 0);
}
#endif
#ifdef FRAGMENT
void main()
{
    vec3 inwards = surface.uv2.xyz;
    // The rock still glows where the truck was a moment ago.
    vec3 fromTruck = surface.position - _UnderworldTruckPositionDelayed.xyz;
    vec3 light = Light(inwards) + vec3(0.1, 0.13, 0.5) * exp(-dot(fromTruck, fromTruck) / 30);
    // Ribs are hidden where the camera would see them from behind.
    float open = smoothstep(-0.2, 0.1, dot(inwards, normalize(CameraPosition.xyz - surface.position)));
    light = surface.colour.a > 0.9 ? light * 0.4 + vec3(1, 0.8, 0.55) * 0.5 : (light + _Glow) * surface.colour.rgb * 1.5 * open;
    fragColour = vec4(light * _UnderworldAlbedo * Coverage(), 1);
}
#endif
