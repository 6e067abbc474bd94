// The lamps themselves, and the light around them.
#pragma blend add
#include "Storage/Rows"
uniform float _Last = 0;       // 1 for the exit sign, which has a battery

#ifdef FRAGMENT
void main()
{
    float strength = seen.colour.a * Covered() * (1 - Distance());
    if (seen.uv.xy != vec2(0)) strength *= max(1 - length(seen.uv.xy * 2 - 1), 0);
    picture = vec4(seen.colour.rgb, max(Burns(seen.place.z), _Last) * strength * strength);
}
#endif
