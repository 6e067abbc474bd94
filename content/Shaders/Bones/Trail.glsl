// The trail of light that moving bones leave behind.
#pragma blend add
#define TRAIL
#include "Bones/Bone"
uniform float _MeshTrail = 0;

#ifdef FRAGMENT
void main()
{
    vec3 shine = _Flare.rgb * (0.3 + 0.3 * RunningLight() + 1.1 * _SkeletonGlitch);
    fragColour = vec4(shine, _Albedo * _MeshTrail * (1 - FogAmount()));
}
#endif
