// A window of the interface: a dark panel, a faint glow around it, and the dimmed screen behind.
#pragma blend alpha
#include "Common"
uniform float _PanelAlpha = 1;
uniform float _Blackout = 0;
uniform float _Body = 1;        // opacity of the panel
uniform float _NoGlow = 0;     // 1 removes the glow, while the screen is darkened

#ifdef FRAGMENT
const vec3 Panel = vec3(0.016, 0.018, 0.028);
const float Backdrop = 0.55;

void main()
{
    float darkness = max(surface.uv.y * Backdrop, _Blackout);
    if (surface.colour.r < 0.5) fragColour = vec4(Panel, mix(darkness, _Body, _PanelAlpha));
    else
    {
        float light = surface.uv.x * surface.uv.x * 2 * _PanelAlpha * (1 - _NoGlow);
        float all = 1 - (1 - darkness) * (1 - light);
        fragColour = vec4(vec3(light / max(all, 0.0001)), all);
    }
    fragColour.a *= surface.colour.a;
}
#endif
