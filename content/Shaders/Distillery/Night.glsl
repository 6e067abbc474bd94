// Darkness that comes from the edges, and leaves a round clear area in the middle.
#pragma blend alpha
#include "Common"
uniform vec4 _Color = vec4(0.008, 0.012, 0.022, 1);
uniform float _DistilleryHalo = 0;  // progress, complete at 1, set by the ending of the distillery
uniform float _Clear = 0.035;       // fraction of the radius that stays clear at the end
uniform float _Soft = 0.085;        // width of the soft edge, as a fraction of the radius

#ifdef FRAGMENT
void main()
{
    float fromMiddle = 1 - surface.colour.a;
    float progress = min(_DistilleryHalo, 1.0), edge = mix(_Clear, 0.4, (1 - progress) * (1 - progress));
    fragColour = vec4(_Color.rgb, smoothstep(edge, edge + _Soft, fromMiddle) * min(progress * 4, 1.0));
}
#endif
