// A line of light, which is the road, and ribs around it.
#pragma blend add
#define MOVES
#include "Stage"
#include "Vexel/Ring"

#ifdef VERTEX
void Place()
{
    float along = uv.y * _Sections - _SectionIndex, around = uv.x * 6.2831853;
    vec2 rib = vec2(sin(around), -cos(around)), out_ = Outwards(along);
    bool road = colour.a > 0.9;
    width = road ? 2 : 1;
    // The floor is flat.
    Show(Beside(along, vec2(rib.x, max(rib.y + 0.707, 0)) * _TunnelRadius * Width(along)));
    seen.uv2 = vec4(road ? vec3(0, 1, 0) : -vec3(out_.x * rib.x, rib.y, out_.y * rib.x), 0);
}
#endif
#ifdef FRAGMENT
void main()
{
    vec3 inwards = seen.uv2.xyz;
    vec3 light = Light(inwards) + Trail();
    light = seen.colour.a > 0.9 ? light * 0.4 + vec3(1, 0.8, 0.55) * 0.5 : light * seen.colour.rgb * 1.5 * Open(inwards);
    picture = vec4(light * _UnderworldAlbedo * Covered(), 1);
}
#endif
