// The lamps themselves, and the light around them.
#pragma blend add
#define OTHERWISE
#include "Storage/Stacks"
uniform float _Alpha = 1;
uniform float _Last = 0;       // 1 for the exit sign, which has a battery

#ifdef FRAGMENT
void main()
{
    float strength = seen.colour.a * Covered() * (1 - Distance());
    if (seen.uv.xy != vec2(0)) strength *= max(1 - length(seen.uv.xy * 2 - 1), 0);
    float on = _Last > 0 ? step(_StorageRampOffset, 1.5) : Burns(seen.place.z);
    picture = vec4(_Color.rgb * seen.colour.rgb * _Albedo, _Alpha * on * strength * strength);
}
#endif
