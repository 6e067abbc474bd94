// A window of the interface: a dark panel, a faint light around it, and the darkened rest of the picture.
#pragma blend alpha
#include "Stage"
uniform float _PanelAlpha = 1;
uniform float _Blackout = 0;
uniform float _Body = 1;        // lets nothing through, or words from below would show
uniform float _NoGlow = 0;     // 1 in the dark

#ifdef FRAGMENT
const vec3 Panel = vec3(0.016, 0.018, 0.028);
const float Backdrop = 0.55;

void main()
{
    float darkness = max(seen.uv.y * Backdrop, _Blackout);
    if (seen.colour.r < 0.5) picture = vec4(Panel, mix(darkness, _Body, _PanelAlpha));
    else
    {
        float light = seen.uv.x * seen.uv.x * 2 * _PanelAlpha * (1 - _NoGlow);
        float all = 1 - (1 - darkness) * (1 - light);
        picture = vec4(vec3(light / max(all, 0.0001)), all);
    }
    picture.a *= seen.colour.a;
}
#endif
