// Night comes from the edges, and leaves a round place in the middle. The distillery's end says how much of it there is.
#pragma blend alpha
#include "Stage"
uniform vec4 _Color = vec4(0.008, 0.012, 0.022, 1);
uniform float _DistilleryHalo = 0;
uniform float _Clear = 0.1;     // how much of the card stays clear at the end
uniform float _Soft = 0.16;

#ifdef FRAGMENT
void main()
{
    float away = length((seen.uv.xy * 2 - 1) * vec2(1, 1.1));
    float edge = mix(0.9, _Clear, min(_DistilleryHalo * 1.3, 1.0));
    picture = vec4(_Color.rgb, smoothstep(edge, edge + _Soft, away) * min(_DistilleryHalo * 4, 1.0));
}
#endif
