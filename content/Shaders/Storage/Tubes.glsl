// The fluorescent tubes of the rows, and the glow around them.
#pragma blend add
#include "Storage/Rows"
uniform float _Last = 0;       // 1 for the exit sign, which has a battery

#ifdef FRAGMENT
void main()
{
    float strength = surface.colour.a * Coverage() * (1 - FogAmount());
    if (surface.uv.xy != vec2(0)) strength *= max(1 - length(surface.uv.xy * 2 - 1), 0);
    fragColour = vec4(surface.colour.rgb, max(RowBrightness(surface.position.z), _Last) * strength * strength);
}
#endif
